/*
 * Turns map layouts into spreadsheet rows, one per facility, below three fixed header rows. Both
 * public methods pass a sheet name and a way to list map ids to ExportMapDetails, which starts a
 * silent client, collects the rows and saves them. The row code reads the static table and data
 * managers, so it must run while that client exists.
 */
using Manager;
using MiniExcelLibs;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>Exports the facilities of the maps' layouts as a workbook with the columns of "SceneAreaFacility".</summary>
static class FacilityExport
{
    /// <summary>
    /// Row ids are the area id times this number plus the index: the third facility of area 12 gets
    /// 1202. They stay unique while an area has at most 100 facilities.
    /// </summary>
    const int FacilitiesPerArea = 100;

    static readonly object[][] header =
    [
        ["ID", "说明", "对应区域", "默认开放", "物品id", "排序下标"],
        ["id", "des", "regionId", "isOpen", "itemId", "index"],
        ["start", "数据开始标签", "", "", "", ""],
    ];

    static ExcelData Tables => ExcelDataHelper.Instance.Data;

    /// <summary>Writes all maps into the sheet "csv", leaving out those without a layout.</summary>
    public static int ExportExcel(string file) => ExportMapDetails(file, "csv", () => Tables.Rows("Scene").Select(map => map.id));

    /// <summary>Writes one map into a sheet that is named after it.</summary>
    public static int WriteExcel(string file, string mapId) => ExportMapDetails(file, mapId, () => [mapId]);

    /// <param name="mapIds">Runs once the tables have loaded.</param>
    static int ExportMapDetails(string file, string sheet, Func<IEnumerable<string>> mapIds)
    {
        using var client = new GameClient(new SilentHost(), assets: AllContent.Prepare());
        // ToList runs the lazy row queries here, before the client is disposed.
        var rows = header.Concat(mapIds().SelectMany(RowsOf)).ToList();
        // With no facility rows the method returns 1 and leaves an existing file untouched.
        if (rows.Count == header.Length) return 1;
        // The column keys "0", "1" and so on just keep the order; printHeader: false keeps them
        // out of the sheet.
        var cells = rows.ConvertAll(row => row.Index().ToDictionary(cell => $"{cell.Index}", cell => cell.Item));
        MiniExcel.SaveAs(file, cells, printHeader: false, sheetName: sheet, overwriteFile: true);
        Console.WriteLine("Write excel done!!!");
        return 0;
    }

    static IEnumerable<object[]> RowsOf(string mapId)
    {
        if (DataManager.Instance.Find<TextAsset>("Map" + mapId) != null)
            return RowsOf(DataManager.Instance.LoadMapItemData("Map" + mapId, isExportExcel: true), mapId);
        Console.WriteLine($"Map {mapId} has no layout");
        return [];
    }

    /// <summary>
    /// Unlocked regions come before locked ones, and the index restarts at 0 in each region.
    /// </summary>
    static IEnumerable<object[]> RowsOf(MapDetails map, string mapId) =>
        from region in map.UnlockRegionInfo.Where(region => region.RegionName != RegionSaveInfo.Other).Concat(map.LockRegionInfo)
        let area = Tables.Rows("SceneArea", "scene_id", mapId)
            .FirstOrDefault(row => row.GetValue("area_id") == region.RegionName).Int("id")
        from facility in map.MapItemDetails[region.RegionName].Index()
        select new object[]
        {
            area * FacilitiesPerArea + facility.Index,
            $"{region.RegionName} : {DataManager.Instance.GetModelName(facility.Item.ModelType)}",
            area,
            facility.Item.ModelLevel < 1 ? 1 : 0,
            facility.Item.ItemID,
            facility.Index,
        };
}
