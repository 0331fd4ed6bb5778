using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The parts of the table, and their change between the betting layout and the spin layout.</summary>
public sealed class RouletteLayout : Component
{
    public const float ChangeSeconds = 0.8f;

    const float MoveSeconds = 0.5f, SmallWheelScale = 0.36f;

    static readonly Vector2 bettingWheelPosition = new(0, 545), spinWheelPosition = new(0, 395);

    /// <summary>The betting board, and its smaller copy for the spin.</summary>
    public RouletteBoard _betsFrame1 = null!, _betsFrame2 = null!;

    public RouletteWheel _turnTableBG = null!;
    public RouletteCountdown _countDown = null!;
    public ChipTray _chipView = null!;

    /// <summary>The strip of recent numbers, and the player count.</summary>
    public RectTransform _resultView = null!, _players = null!;

    bool showsBetting = true;

    public void ChangeBetsFrame(bool isBetting)
    {
        if (isBetting == showsBetting) return;
        showsBetting = isBetting;
        if (isBetting) _turnTableBG.Clear();
        _turnTableBG.Rect.MoveAnchored(isBetting ? bettingWheelPosition : spinWheelPosition, MoveSeconds);
        _turnTableBG.Transform.ScaleTo(isBetting ? SmallWheelScale : 1, MoveSeconds);
        SceneObject[] bettingParts =
            [_betsFrame1.Object, _chipView.Object, _countDown.Object, _resultView.Object, _players.Object];
        foreach (var part in bettingParts) Fade(part, isBetting);
        _betsFrame2.Object.SetActive(true);
        _betsFrame2.Object.GetOrAdd<CanvasGroup>().Alpha = isBetting ? 1 : 0;
        Fade(_betsFrame2.Object, !isBetting);
    }

    /// <summary>A part that is faded out stays active, because the countdown keeps running during the spin.</summary>
    static void Fade(SceneObject part, bool isShown)
    {
        var group = part.GetOrAdd<CanvasGroup>();
        group.BlocksTouches = isShown;
        group.FadeTo(isShown ? 1 : 0, isShown ? ChangeSeconds : ChangeSeconds / 2);
    }
}
