using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>The bar that counts the steps of the forced tutorial and pays cash at three of them.</summary>
public sealed class TutorialStepReward : Component, IUpdate
{
    const string TutorialRewards = "2";
    const int FlightOrder = 2;
    const float FillSeconds = 0.35f, FadeSeconds = 0.15f;

    public Image progress = null!;
    public Label text = null!;
    public StepRewardSlot[] slots = [];

    int m_curStep, m_curRewardIndex;

    static int[] Thresholds => Tables.Row("Cost", CostRow.TutorialRewardSteps).Ids("strValue");

    /// <param name="position">0 is the grandmother's gift; the bar's slots follow.</param>
    public static int AmountAt(int position) => Tables.Row("Cost", CostRow.TutorialRewards).Ids("strValue")[position];

    /// <inheritdoc cref="AmountAt"/>
    public static string[] RequestFor(int position) => [SocketMessage.Net_RouletteTutorialDone, TutorialRewards, $"{position}"];

    public static bool IsClaimed(int slot) => Player.HasTutorialReward(PositionOf(slot));

    public void Init(int curStep)
    {
        Get<Button>()!.Clicked = ClickRewardCallback;
        SetButtonState(false);
        m_curStep = Math.Min(curStep, Thresholds[^1]);
        SelectOpenSlot();
    }

    /// <summary>The counter never goes back, and stops at the last threshold.</summary>
    public void UpdateStep(int curStep)
    {
        if (curStep <= m_curStep || curStep > Thresholds[^1]) return;
        m_curStep = curStep;
        Refresh();
    }

    /// <summary>While there is nothing to claim, taps go through the bar to the control behind it.</summary>
    public void SetButtonState(bool state) =>
        Object.GetAllBelow<Graphic>(includeInactive: true).ForEach(graphic => graphic.TakesTouches = state);

    /// <summary>Lets the player claim a slot, and returns its element.</summary>
    public RectTransform Offer(int slot)
    {
        m_curRewardIndex = slot;
        SetButtonState(true);
        return slots[slot].Rect;
    }

    /// <summary>Makes room for the title of an open window, and for an energy ball above a cook.</summary>
    public void Update()
    {
        var isCovered = Hud.Pages.HasWindows || Production_New.Instance?.IsRocketsStepUp() == false
            || NewTutorialManager.Instance?.CurTutorialType == NewTutorialType.ShowEnergyBall;
        var group = Get<CanvasGroup>()!;
        group.Alpha = Math.Clamp(group.Alpha + (isCovered ? -1 : 1) * World.Time.RealDelta / FadeSeconds, 0, 1);
    }

    void ClickRewardCallback()
    {
        AudioMannager.Instance.ButtonClick();
        Requests.Send(this, RequestFor(PositionOf(m_curRewardIndex)), onAccepted: ShowClaim);
    }

    void ShowClaim()
    {
        SetButtonState(false);
        Hud.DiamondOrGreenBackEffectInit((int)FlightCurrency.Cash, slots[m_curRewardIndex].Transform.Position,
            Hud.uiMainInterface.greenBackSumText.Transform.Parent!.Position, earningsVal: 0, FlightOrder, isGreenBackUp: true);
        SelectOpenSlot();
        Bus.Fire(Msg.TutorialNext);
    }

    static int PositionOf(int slot) => slot + 1;

    /// <summary>Makes the slot after the last claimed one current, or hides the bar if there is none.</summary>
    void SelectOpenSlot()
    {
        var open = Enumerable.Range(0, slots.Length).LastOrDefault(IsClaimed, -1) + 1;
        Object.SetActive(open < slots.Length);
        m_curRewardIndex = Math.Min(open, slots.Length - 1);
        Refresh();
    }

    void Refresh()
    {
        var thresholds = Thresholds;
        var start = thresholds.ElementAtOrDefault(m_curRewardIndex - 1);
        var goal = thresholds[m_curRewardIndex];
        var part = Math.Clamp((float)(m_curStep - start) / (goal - start), 0, 1);
        progress.FillTo((m_curRewardIndex + part) / slots.Length, FillSeconds).Unscaled();
        text.Text = $"{Format.Text("NewbieProcessTittle")} ({m_curStep}/{goal})";
        foreach (var (index, slot) in slots.Index())
            slot.Show(AmountAt(PositionOf(index)), m_curStep >= thresholds[index], IsClaimed(index));
    }
}

/// <summary>One reward on the <see cref="TutorialStepReward"/> bar.</summary>
public sealed class StepRewardSlot : Component
{
    public Label amountText = null!;
    public SceneObject glow = null!, claimedMark = null!;

    public void Show(int amount, bool isReached, bool isClaimed)
    {
        amountText.Text = $"{amount / 1000}K";
        glow.SetActive(isReached && !isClaimed);
        claimedMark.SetActive(isClaimed);
    }
}
