using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Holds the cards and letters of the got-card page, and moves like a camera between one card and all of them.</summary>
public sealed class CardSpread : Component
{
    const int MaxCardsInPairs = 4;
    const float MaxOverviewScale = 1.6f, CloseUpScale = 1.9f, PanSeconds = 0.35f;
    static readonly Vector2 overviewSize = new(980, 1400);

    float overviewScale = 1;
    Tween? pan;

    /// <summary>Places the cards, and makes them as large as the page allows.</summary>
    public void Arrange(IReadOnlyList<GotCardTile> tiles)
    {
        var grid = new CardGrid(tiles.Count, Columns: tiles.Count <= MaxCardsInPairs ? 2 : 3);
        foreach (var (index, tile) in tiles.Index()) tile.Transform.LocalPosition = grid.PlaceOf(index);
        var fit = overviewSize / grid.Size;
        overviewScale = Math.Min(MaxOverviewScale, Math.Min(fit.X, fit.Y));
        Transform.LocalScale = new(overviewScale);
    }

    public void ShowCloseUp(GotCardTile tile, float delay) => PanTo(tile.Transform.LocalPosition, CloseUpScale, delay);

    public void ShowOverview(float delay) => PanTo(Vector3.Zero, overviewScale, delay);

    void PanTo(Vector3 center, float scale, float delay)
    {
        pan?.Stop();
        pan = Tweens.Sequence(this)
            .Wait(delay)
            .Append(Transform.MoveLocal(-center * scale, PanSeconds).Ease(Eases.InOutQuad))
            .Join(Transform.ScaleTo(scale, PanSeconds).Ease(Eases.InOutQuad));
    }
}
