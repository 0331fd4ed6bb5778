/*
 * Refresh fills the totals from the zoo's map data, the HUD's guest counter and the animal cards,
 * then lists the built areas and marks the best earner. BuiltAreas supplies both this list and the
 * jump to the top area, and is worked out anew at each use. GoTo and Ascension_AnimalCount close
 * the window before they lead elsewhere.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The zoo's totals, and one row per built area from which the player can go there.</summary>
public sealed class Animal_Paradise_Statistical : Window
{
    public Label receptionCount = null!, hotelEarnings = null!, animalCount = null!;
    public Label staff_WageCosts = null!, greenback_WageCosts = null!, dailyLove = null!;
    public Button hotel_Ascension = null!, animal_Ascension = null!;
    public RectTransform areaInfoGroup = null!;
    public SceneObject noAreasHint = null!;

    /// <summary>
    /// Areas that are not built or have no icon are left out, so they get no row and cannot be the
    /// target of the jump.
    /// </summary>
    static List<AreaEmployeeAttribute> BuiltAreas =>
    [
        .. Tables.Rows("SceneArea", "scene_id", GlobalDataManater.AnimalMapId)
            .Select(row => AreaEmployeeAttribute.Of(row.GetValue("area_id")))
            .Where(area => area.IsBuilt && area.areaIcon != ""),
    ];

    /// <summary>One decimal below 10, otherwise two.</summary>
    public static string SetFormatOut(double value) => Format.Number(value, value < 10 ? "0.#" : "0,0.##");

    public override void Refresh()
    {
        var zoo = Player.GetMapData(GlobalDataManater.AnimalMapId);
        receptionCount.Text = Format.Number(Hud.uiMainInterface.guests.Total);
        hotelEarnings.Text = SetFormatOut(zoo.GetIncomeByType("showCount", 1));
        animalCount.Text = $"{CardInfo.All.Count(card => card.IsActivated)}/{CardInfo.All.Count()}";
        staff_WageCosts.Text = $"{zoo.TotalEmployNum()}";
        greenback_WageCosts.Text = SetFormatOut(zoo.EmployeePay);
        dailyLove.Text = SetFormatOut(zoo.NetIncome);

        var areas = BuiltAreas;
        // Of equal incomes MaxBy keeps the first area; with no areas there is no row to mark.
        var best = areas.MaxBy(area => area.TotalIncome);
        areaInfoGroup.ShowRows(areas,
            (ZooAreaRow row, AreaEmployeeAttribute area) => row.Show(area, area == best, () => GoTo(area)));
        noAreasHint.SetActive(areas.Count == 0);
    }

    /// <summary>Goes to the area with the highest income; of equal ones, the last.</summary>
    public void Ascension_HotelEarnings()
    {
        // The sort is ascending and stable, so the last entry has the highest income. With no
        // built areas the button does nothing.
        if (BuiltAreas.OrderBy(area => area.TotalIncome).LastOrDefault() is { } best) GoTo(best);
    }

    public void Ascension_AnimalCount()
    {
        Close();
        Animal_Paradise_Main.OpenCardPage();
    }

    protected override void OnOpen()
    {
        hotel_Ascension.Clicked = Ascension_HotelEarnings;
        animal_Ascension.Clicked = Ascension_AnimalCount;
    }

    void GoTo(AreaEmployeeAttribute area)
    {
        Close();
        Hud.PositionAreaGoto(area.areaName);
    }
}
