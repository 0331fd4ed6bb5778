namespace Quarnel;

/// <summary>What keeps an area from being built, in the order in which the player is sent to get it.</summary>
public enum BuildShortage { None, Electricity, Materials, Cash }

public static class BuildRules
{
    public static BuildShortage ShortageOf(AreaEmployeeAttribute area)
    {
        if (LacksElectricity(area)) return BuildShortage.Electricity;
        if (area.BuildMaterials.Any(need => !need.IsHeld)) return BuildShortage.Materials;
        return area.buildPrice > Map.CashNum ? BuildShortage.Cash : BuildShortage.None;
    }

    public static bool LacksElectricity(AreaEmployeeAttribute area) => area.ElectricityUse > Map.MaxOxygenNum - Map.OxygenNum;
}
