using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The parts of the table, and their change between the betting layout and the spin layout.</summary>
public sealed class RouletteLayout : Component
{
    public const float ChangeSeconds = 0.8f;

    const float MoveSeconds = 0.5f, SmallWheelScale = 0.36f;

    static readonly Vector2 bettingWheelPosition = new(0, 545), spinWheelPosition = new(0, 395);

    public RouletteBoard bettingBoard = null!, spinBoard = null!;
    public RouletteWheel wheel = null!;
    public RouletteCountdown countdown = null!;
    public ChipTray chips = null!;
    public RectTransform historyView = null!, players = null!;

    bool showsBetting = true;

    public void ChangeBetsFrame(bool isBetting)
    {
        if (isBetting == showsBetting) return;
        showsBetting = isBetting;
        if (isBetting) wheel.Clear();
        ((RectTransform)wheel.Transform).MoveAnchored(isBetting ? bettingWheelPosition : spinWheelPosition, MoveSeconds);
        wheel.Transform.ScaleTo(isBetting ? SmallWheelScale : 1, MoveSeconds);
        foreach (var part in new[] { bettingBoard.Object, chips.Object, countdown.Object, historyView.Object, players.Object })
            Fade(part, isBetting);
        spinBoard.Object.SetActive(true);
        spinBoard.Object.GetOrAdd<CanvasGroup>().Alpha = isBetting ? 1 : 0;
        Fade(spinBoard.Object, !isBetting);
    }

    /// <summary>A part that is faded out stays active, because the countdown keeps running during the spin.</summary>
    static void Fade(SceneObject part, bool isShown)
    {
        var group = part.GetOrAdd<CanvasGroup>();
        group.BlocksTouches = isShown;
        group.FadeTo(isShown ? 1 : 0, isShown ? ChangeSeconds : ChangeSeconds / 2);
    }
}
