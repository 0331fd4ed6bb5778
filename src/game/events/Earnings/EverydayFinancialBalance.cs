/*
 * Shows one note in its slot of the stack, then makes itself available for the next one.
 * BalanceNotes calls Init only on a new label or one whose IsFree is true; Init marks it as taken,
 * and the end of the tween sequence hides and frees it.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A line with an area's name and its income or wages. It slides into its slot, stays for a moment and fades.</summary>
public sealed class EverydayFinancialBalance : Component
{
    const float SlideSeconds = 0.3f, StaySeconds = 2.5f, FadeSeconds = 0.5f;
    const float Gap = 6, SlideDistance = 60;
    const string RouletteColor = "FDEB28", AmountPattern = "#,0.0#";

    public Label contentText = null!;

    public bool IsFree { get; private set; } = true;

    /// <summary>
    /// The sign comes from isRevenue and not from the sum, so a wage of 50 and one of -50 both read
    /// as minus 50.
    /// </summary>
    public static string TextOf(BalanceNote note)
    {
        var amount = (note.isRevenue ? "+" : "-") + Format.Number(Math.Abs(note.intradaySum), AmountPattern);
        var color = note.isRevenue ? CounterBar.GainColor : CounterBar.LossColor;
        return note.isLocalFacilities
            ? Format.Colored($"{AreaTitle.Of(note.AreaId)} {amount}", color)
            : Format.Colored($"{Format.Text("rouletteResults")} {amount} {Format.Text("goldText")}", RouletteColor);
    }

    public void Init(BalanceNote note, int slot)
    {
        IsFree = false;
        contentText.Text = TextOf(note);
        Cues.PlayClip(note.isRevenue ? "cash_register_2" : "pay_salary_sound");
        Object.SetActive(true);
        var rectImg = (RectTransform)Transform;
        // Slots go downward from 0. With a height of 40, slot 2 rests at -2 * (40 + 6) = -92 and
        // slides in from -32.
        var place = new Vector2(0, -slot * (rectImg.Height + Gap));
        rectImg.AnchoredPosition = place + Vector2.UnitY * SlideDistance;
        var group = Get<CanvasGroup>()!;
        group.Alpha = 0;
        Tweens.Sequence(this)
            .Append(rectImg.MoveAnchored(place, SlideSeconds))
            .Join(group.FadeTo(1, SlideSeconds))
            .Wait(StaySeconds)
            .Append(group.FadeTo(0, FadeSeconds))
            .OnComplete(InitializeInit)
            .Unscaled();
    }

    void InitializeInit()
    {
        IsFree = true;
        Object.SetActive(false);
    }
}
