/*
 * Slides the label from Y -200 to 0 while it grows from 0.2 to full size, holds it, then lifts it
 * to 100 and deactivates the object, about 0.8 seconds in all.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A short notice that pops up over the board. While one shows, the next is ignored.</summary>
public sealed class PipesToast : Component
{
    const float MoveSeconds = 0.2f, HoldSeconds = 0.4f;
    const float StartY = -200, EndY = 100, StartScale = 0.2f;

    public Label text = null!;

    public void Show(string message)
    {
        // The active flag doubles as the busy state, which OnComplete clears.
        if (Object.ActiveSelf) return;
        Object.SetActive(true);
        text.Text = message;
        Transform.LocalPosition = new Vector3(0, StartY, 0);
        Transform.LocalScale = new Vector3(StartScale);
        Tweens.Sequence(this)
            .Append(Transform.MoveLocalY(0, MoveSeconds)).Join(Transform.ScaleTo(1, MoveSeconds))
            .Wait(HoldSeconds)
            .Append(Transform.MoveLocalY(EndY, MoveSeconds))
            .OnComplete(() => Object.SetActive(false));
    }
}
