using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A card of <see cref="OpenBoxParent"/>. It starts face down.</summary>
public sealed class OpenBoxItem : Component
{
    public CardPicture Icon = null!;
    public Label num = null!;
    public SceneObject back = null!;

    public void SetItemView(CardInfo card, int count)
    {
        Icon.Show(card, isColored: true);
        num.Text = Format.Number(count);
    }

    public void ShowAt(Vector3 place)
    {
        Transform.LocalPosition = place;
        back.SetActive(false);
    }

    /// <summary>Flies from a canvas point to its local place and turns face up on the way.</summary>
    public void Deal(Vector3 start, Vector3 place)
    {
        Transform.Position = start;
        Transform.LocalScale = new Vector3(0.1f);
        Transform.MoveLocal(place, 0.5f);
        Tweens.Sequence(this)
            .Append(Transform.ScaleTo(1, 0.25f))
            .Append(Transform.ScaleTo(new Vector3(0, 1, 1), 0.1f))
            .Call(() => back.SetActive(false))
            .Append(Transform.ScaleTo(1, 0.15f));
    }
}
