/*
 * Shows a cell's three amounts and its highlight, and lets chips fly to it. ShowAmount hides an
 * amount that is not positive, so Clear empties the cell by showing 0 three times. Flash and
 * SelectAnim share one fade tween, and both go through Highlight, which stops the old tween before
 * it sets the alpha; otherwise two fades would work on the same image.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A cell of the board, with the player's stake and the total of all players.</summary>
public sealed class BetCell : Component
{
    const float FadeSeconds = 0.4f, MinFlightSeconds = 0.8f, MaxFlightSeconds = 1.2f, FlyingChipScale = 0.4f;

    /// <summary>An odd number of fades, so that the highlight ends lit.</summary>
    const int BlinkFades = 9;

    public Image select = null!;
    public SceneObject allBets = null!, myBets = null!, addAmount = null!;
    public Label allBetsText = null!, myBetsText = null!, addAmountText = null!;

    Tween? fade;

    /// <summary>The id that the server knows the cell by.</summary>
    public int Cell { get; set; }

    public void Clear()
    {
        ShowTotal(0);
        ShowStake(0);
        ShowPayout(0);
        fade?.Stop();
        select.Object.SetActive(false);
    }

    public void ShowTotal(long gold) => ShowAmount(allBets, allBetsText, gold);

    public void ShowStake(long gold) => ShowAmount(myBets, myBetsText, gold);

    public void ShowPayout(long gold) => ShowAmount(addAmount, addAmountText, gold, sign: "+");

    public void Highlight(float alpha = 1)
    {
        fade?.Stop();
        select.Color = select.Color.WithAlpha(alpha);
        select.Object.SetActive(true);
    }

    public void Flash()
    {
        Highlight();
        fade = select.FadeTo(0, FadeSeconds);
    }

    public void SelectAnim()
    {
        Highlight(alpha: 0);
        // The first fade ends at 1, the second at 0 and the ninth at 1. Nine fades of 0.4 s take
        // 3.6 s, which fits into the 4 s that the table waits before it shows the payouts.
        fade = select.FadeTo(1, FadeSeconds).Loops(BlinkFades, backAndForth: true);
    }

    /// <summary>
    /// The callback runs about a second after the call, when betting may be over, so it must read
    /// the state afresh, as the table's callback does with IsBetting and the total.
    /// </summary>
    public void ReceiveChip(Sprite sprite, Vector3 from, Action onArrival)
    {
        if (Templates.Create<Image>(ChipStack.ChipTemplate, Object.GetAbove<RouletteBoard>()!.Transform) is not { } chip) return;
        chip.Sprite = sprite;
        chip.Rect.Position = from;
        chip.Rect.LocalScale = new(FlyingChipScale);
        // The random duration spreads the landings of chips that start together.
        chip.Rect.Move(Transform.Position, float.Lerp(MinFlightSeconds, MaxFlightSeconds, World.Random.NextSingle()))
            .OnComplete(() =>
            {
                chip.Object.Destroy();
                onArrival();
            });
    }

    static void ShowAmount(SceneObject holder, Label label, long gold, string sign = "")
    {
        holder.SetActive(gold > 0);
        label.Text = sign + FormulaHelper.ToUnitString(gold);
    }
}
