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

    public RectTransform facts = null!;
    public Image progressBarIco = null!;
    public Label buildUpRatioTex = null!;

    AreaEmployeeAttribute? area;
    List<FactCard> cards = [];
    (int Taken, int All) shownParking;
    Tween? countUp;

    public void AreaAttributeUiTypeRender(AreaEmployeeAttribute area)
    {
        this.area = area;
        shownParking = (Player.CurCarNum, Player.ParkNum);
        cards = FactCard.ShowAll(facts, FactsOf(area));
        var progress = area.goodsUpAllProgress;
        progressBarIco.FillAmount = progress;
        progressBarIco.Skin = FindSkin(progress >= 1 ? "barGold" : "barGreen");
        buildUpRatioTex.Text = Format.Text("areaProgress", (int)(progress * 100));
        if (area.areaAttributeUiType is not (AreaUiType.None or AreaUiType.Power)) SetEarningsAdd(area);
    }

    public void Update()
    {
        if (area is { areaAttributeUiType: AreaUiType.Parking } && shownParking != (Player.CurCarNum, Player.ParkNum)) AreaAttributeUiTypeRender(area);
    }

    /// <summary>Sparkles on the main figure.</summary>
    public void AddLevelEffectInit()
    {
        if (cards is [var first, ..]) Hud.UiFlourishEffectAnimInit(first.Transform, Vector2.Zero);
    }

    static long Earnings(AreaEmployeeAttribute area) => area.ShowsDailyIncome ? area.curRegularIncome : area.curEarnings;

    static string EarningsText(AreaEmployeeAttribute area, double amount) =>
        area.ShowsDailyIncome ? PerDay(amount) : Format.Abbreviated(amount);

    static IEnumerable<Fact> FactsOf(AreaEmployeeAttribute area)
    {
        var type = area.areaAttributeUiType;
        if (type == AreaUiType.None) yield break;
        if (type == AreaUiType.Power)
        {
            yield return new("function_power", "factSupply", Format.Number(Map.MaxOxygenNum));
            yield return new("electricity", "factInUse", $"{Map.OxygenNum}/{Map.MaxOxygenNum}",
                Map.OxygenNum >= Map.MaxOxygenNum);
            yield break;
        }
        yield return new(CashIcon, area.ShowsDailyIncome ? "factIncome" : "factPerGuest", EarningsText(area, Earnings(area)));
        if (!Player.IsAnimalMap) yield return new("electricity", "factPower", Format.Number(area.ElectricityUse));
        if (type == AreaUiType.Parking) yield return new("function_cars", "factParking", $"{Player.CurCarNum}/{Player.ParkNum}");
        if (type is AreaUiType.Service or AreaUiType.Cleaning)
            yield return new("clock", "factTime", Format.Number(area.HandlingSeconds) + Format.Text("secondTex"));
        if (type == AreaUiType.Cleaning) yield return new("function_clean", "factCleaning", Format.Number(area.RoomsCleaned));
        if (area.areaName is "slot_machine" or "pull_machine")
            yield return new("function_play", "factMachines", $"{GetGameMachineSum(area)}");
        else if (area.needDayShiftMaxSum > 0)
            yield return new("function_guests", "factServes", $"{area.GuestCapacity}", area.isOpenHire);
    }

    static int GetGameMachineSum(AreaEmployeeAttribute area) =>
        area.Facilities.Count(facility => facility.IsBought && MapTables.Model(facility.modelId).Int("type") == GameMachine);

    void SetEarningsAdd(AreaEmployeeAttribute area)
    {
        var earnings = Earnings(area);
        if (earnings == area.ShownEarnings) return;
        countUp?.Stop();
        countUp = cards[0].valueText.CountTo(area.ShownEarnings, earnings, amount => EarningsText(area, amount), CountUpSeconds);
        area.ShownEarnings = earnings;
    }
}
