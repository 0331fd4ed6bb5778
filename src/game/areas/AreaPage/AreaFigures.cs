/*
 * Renders an area's figures as cards, together with the progress bar of its facilities.
 * AreaAttributeUiTypeRender drives it all: FactsOf turns the area into facts, FactCard turns those
 * into cards, and then the animal block, the bar and the earnings count are set. On the animal map
 * the earnings and electricity cards are left out and the earnings go to a label of their own.
 * Update renders again by itself only for a parking area whose car numbers have changed. The bar's
 * last value is kept here, but the last earnings shown are kept on the area object.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The figures of a whole area, chosen by its UI type, and the progress of all its facilities.</summary>
public sealed class AreaFigures : Component, IUpdate
{
    const float CountUpSeconds = 0.2f;

    /// <summary>The "type" of models that are game machines.</summary>
    const int GameMachine = 4;

    /// <summary>Holds one card per figure.</summary>
    public RectTransform uiRenderData = null!;

    /// <summary>The zoo's block, which takes the place of the earnings card.</summary>
    public SceneObject areaInfo_Animal = null!;

    public Label animalEarningsText = null!;
    public Image progressBarIco = null!;
    public Label buildUpRatioTex = null!;

    AreaEmployeeAttribute? curAreaData;
    List<FactCard> cards = [];
    /// <summary>
    /// The car numbers as of the last render, which Update compares with the player's current ones.
    /// </summary>
    int curParkingSpace, parkingSpaceMax;
    /// <summary>
    /// Null until the first render, which tells SetProgressBarValue to set the bar at once instead
    /// of animating it.
    /// </summary>
    float? shownProgress;
    Tween? countUp;

    /// <summary>The label of the main figure; null for an area without figures.</summary>
    Label? greenBackValText => Player.IsAnimalMap ? animalEarningsText : cards.FirstOrDefault()?.valueText;

    /// <summary>
    /// The cards must be replaced before SetEarningsAdd runs, because greenBackValText looks up its
    /// label in the first card.
    /// </summary>
    public void AreaAttributeUiTypeRender(AreaEmployeeAttribute area)
    {
        curAreaData = area;
        curParkingSpace = Player.CurCarNum;
        parkingSpaceMax = Player.ParkNum;
        cards = FactCard.ShowAll(uiRenderData, FactsOf(area));
        Animal_AreaInfo(area);
        SetProgressBarValue(area.goodsUpAllProgress);
        // Power is left out because its first card is the supply, which a count of earnings would
        // overwrite; None has no card to count on.
        if (area.areaAttributeUiType is not (AreaUiType.None or AreaUiType.Power)) SetEarningsAdd(area);
    }

    public void Update()
    {
        if (curAreaData is not { areaAttributeUiType: AreaUiType.Parking }) return;
        // The render stores the new numbers, so this condition is false again on the next frame.
        if (curParkingSpace != Player.CurCarNum || parkingSpaceMax != Player.ParkNum) AreaAttributeUiTypeRender(curAreaData);
    }

    /// <summary>Sparkles on the main figure and, if the level uses more electricity, on that figure too.</summary>
    public void AddLevelEffectInit(bool addsElectricity)
    {
        if (greenBackValText is { } main) Hud.UiFlourishEffectAnimInit(main.Transform, Vector2.Zero);
        // The name must match the one in FactsOf. The animal map and the power station have no
        // such card, so nothing is found there.
        if (addsElectricity && cards.Find(card => card.Name == "factPower") is { } power)
            Hud.UiFlourishEffectAnimInit(power.valueText.Transform, Vector2.Zero);
    }

    static long CurAreaEarnings(AreaEmployeeAttribute area) => area.ShowsDailyIncome ? area.curRegularIncome : area.curEarnings;

    static string EarningsText(AreaEmployeeAttribute area, double amount) =>
        area.ShowsDailyIncome ? PerDay(amount) : Format.Abbreviated(amount);

    static string Seconds(double seconds) => Format.Number(seconds) + Format.Text("secondTex");

    /// <summary>
    /// The order matters: outside the animal map the first fact becomes the main figure, the one
    /// that sparkles and counts up.
    /// </summary>
    static IEnumerable<Fact> FactsOf(AreaEmployeeAttribute area)
    {
        var uiType = area.areaAttributeUiType;
        if (uiType == AreaUiType.None) yield break;
        if (uiType == AreaUiType.Power)
        {
            yield return new("function_power", "factSupply", Format.Number(Hud.OxygenMaxSum));
            // Marked short as soon as the use reaches the limit, so 40/40 is already marked.
            yield return new("electricity", "factInUse", $"{Map.OxygenNum}/{Map.MaxOxygenNum}",
                IsShort: Map.OxygenNum >= Map.MaxOxygenNum);
            yield break;
        }

        if (!Player.IsAnimalMap)
        {
            yield return new(CashIcon, area.EarningsCaption, EarningsText(area, CurAreaEarnings(area)));
            yield return new("electricity", "factPower", Format.Number(area.ElectricityUse));
        }
        if (uiType == AreaUiType.Parking)
            yield return new("function_cars", "factParking", $"{Player.CurCarNum}/{Player.ParkNum}");
        if (uiType is AreaUiType.Service or AreaUiType.Cleaning)
            yield return new("clock", "factTime", Seconds(area.staffReduceTime + area.curAreaTime));
        if (uiType == AreaUiType.Cleaning) yield return new("function_clean", "factCleaning", Format.Number(area.RoomsCleaned));
        // A game machine area shows its number of machines in place of the guests it serves, even
        // if it has staff places.
        if (EstimateGameMachineArea(area))
            yield return new("function_play", "factMachines", $"{GetGameMachineSum(area)}");
        else if (area.needDayShiftMaxSum > 0)
            yield return new("function_guests", "factServes", $"{area.GuestCapacity}", IsShort: area.isOpenHire);
    }

    static bool EstimateGameMachineArea(AreaEmployeeAttribute area) =>
        AreaName.KindOf(area.areaName) is "slot_machine" or "pull_machine";

    static int GetGameMachineSum(AreaEmployeeAttribute area) =>
        area.Facilities.Count(facility => facility.IsBought && MapTables.Model(facility.modelId).Int("type") == GameMachine);

    void Animal_AreaInfo(AreaEmployeeAttribute area)
    {
        areaInfo_Animal.SetActive(Player.IsAnimalMap);
        if (Player.IsAnimalMap) animalEarningsText.Text = EarningsText(area, CurAreaEarnings(area));
    }

    void SetProgressBarValue(float progress)
    {
        // A null shownProgress equals no number, so the first call always gets past this line.
        if (progress == shownProgress) return;
        if (shownProgress == null) progressBarIco.FillAmount = progress;
        else progressBarIco.FillTo(progress, CountUpSeconds);
        shownProgress = progress;
        progressBarIco.Skin = ProgressSkin(progress);
        // The cast cuts off the fraction: 0.996 is written as 99, so 100 appears only with a full
        // bar.
        buildUpRatioTex.Text = Format.Text("areaProgress", (int)(progress * 100));
    }

    /// <summary>Counts the earnings up from the value that was shown last.</summary>
    void SetEarningsAdd(AreaEmployeeAttribute area)
    {
        var earnings = CurAreaEarnings(area);
        // With nothing to count, the text that the render has just written stays as it is.
        if (earnings == area.originalVal) return;
        countUp?.Stop();
        countUp = greenBackValText!.CountTo(area.originalVal, earnings, amount => EarningsText(area, amount), CountUpSeconds);
        // Kept on the area, so the next count for the same object starts here: after 1000, a rise
        // to 1200 counts from 1000 to 1200.
        area.originalVal = earnings;
    }
}
