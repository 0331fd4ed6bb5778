using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Shows its child only within a range of dining-room levels. Use points in it become move points.</summary>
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
        if (!isShown) return;
        AddPoints(decor);
        if (!isAnimated) return;
        decor.LocalPosition = Vector3.UnitY * DropHeight;
        decor.MoveLocalY(0, DropSeconds).Ease(Eases.InQuad);
    }

    /// <summary>Points are never taken back, so decor that brings some must stay up to the highest level.</summary>
    void AddPoints(Transform decor)
    {
        foreach (var part in decor.Children)
        {
            if (!ModelManager.IsAttachPoint(part.Name) || part.Name.Split('(') is not [_, var type, ..]) continue;
            var place = part.Position + ModelManager.GetMapShiftPos();
            DataManager.Instance.CreatPoint(
                type, MapTraits.Current.OrderArea, place, part.Rotation, LayoutText.FormatPosition(place));
        }
    }
}
