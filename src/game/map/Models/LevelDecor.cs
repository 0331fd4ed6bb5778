using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows its child only within a range of dining-room levels.</summary>
public sealed class LevelDecor : Component
{
    const float DropHeight = 1.2f, DropSeconds = 0.45f;

    public int MinLevel { get; set; }

    public int MaxLevel { get; set; } = int.MaxValue;

    /// <param name="isAnimated">Whether decor that appears drops into its place.</param>
    public void Show(int level, bool isAnimated)
    {
        var decor = Transform.Child(0);
        var isShown = level >= MinLevel && level <= MaxLevel;
        if (isShown == decor.Object.ActiveSelf) return;
        decor.Object.SetActive(isShown);
        if (!isShown || !isAnimated) return;
        decor.LocalPosition = Vector3.UnitY * DropHeight;
        decor.MoveLocalY(0, DropSeconds).Ease(Eases.InQuad);
    }
}
