namespace Quarnel.Rules;

public static class AreaName
{
    // The areas that the code treats specially.
    public const string Office = "manager_area", Storehouse = "storehouse", Power = "power_area", Cleaners = "rest_area";
    public const string Parking = "parking_area", Harbor = "ship_area";
    public const string ChipRoom = "chip_room", ServiceTable = "service_table";

    /// <summary>
    /// The row of "Launguage" with the displayed name and description of an area: that of the map, such as "2_double_room_1", or
    /// else the one that all maps share.
    /// </summary>
    public static RowData? Texts(ExcelData tables, int map, string area) =>
        tables.Rows("Launguage", "name", $"{map}_{area}").FirstOrDefault()
        ?? tables.Rows("Launguage", "name", area).FirstOrDefault();

    /// <summary>The kind of an area: its name without the number.</summary>
    public static string KindOf(string area) => area.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9').TrimEnd('_');
}
