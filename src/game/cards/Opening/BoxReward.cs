using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows a box whose rewards fly out one by one into a row of slots, and then closes by itself.</summary>
public sealed class BoxReward : Window
{
    const float FlightSeconds = 0.5f, LingerSeconds = 0.2f, StartScale = 0.3f;

    public Image boxImage = null!;
    public RectTransform rewardGroup = null!;

    Action? action;

    public static BoxReward? Instance => Windows.Find<BoxReward>();

    /// <summary>Opens the popup above the window layer. An open popup shows the new box and keeps its close action.</summary>
    public static void Open(Picture? box, IReadOnlyList<(Sprite? Icon, string Amount)> rewards, Action? onClosed)
    {
        if ((Instance ?? Windows.Open<BoxReward>(parent: Hud.Transform)) is not { } popup) return;
        popup.BoxRewardInfo(box, rewards);
        popup.action ??= onClosed;
    }

    protected override void OnOpen() => Closing += () => action?.Invoke();

    void BoxRewardInfo(Picture? box, IReadOnlyList<(Sprite? Icon, string Amount)> rewards)
    {
        StopRoutines();
        boxImage.Sprite = box;
        var slots = rewardGroup.ShowRows(rewards, (BoxRewardIten slot, (Sprite? Icon, string Amount) reward) =>
            slot.Show(reward.Icon, reward.Amount));
        StartRoutine(Reveal(slots));
    }

    IEnumerator Reveal(List<BoxRewardIten> slots)
    {
        yield return null;
        foreach (var item in slots.Select(slot => slot.item))
        {
            if (!IsOpen) yield break;
            Cues.Play("uiCard_fly");
            boxImage.Transform.PunchScale(new(0.12f, -0.12f, 0), FlightSeconds * 0.8f, vibrato: 6);
            item.Object.SetActive(true);
            item.Position = boxImage.Transform.Position;
            item.LocalScale = new Vector3(StartScale);
            item.ScaleTo(1, FlightSeconds).Ease(Eases.OutBack);
            item.MoveAnchored(Vector2.Zero, FlightSeconds).Ease(Eases.OutCubic);
            yield return FlightSeconds;
        }
        yield return LingerSeconds;
        Close();
    }
}
