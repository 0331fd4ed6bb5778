using Manager;
using MiniExcelLibs;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>Exports the facilities of the maps' layouts as a workbook with the columns of "SceneAreaFacility".</summary>
static class FacilityExport
{
    const int FacilitiesPerArea = 100;

    static readonly object[][] header =
    [
        ["ID", "说明", "对应区域", "默认开放", "物品id", "排序下标"],
        ["id", "des", "regionId", "isOpen", "itemId", "index"],
        ["start", "数据开始标签", "", "", "", ""],
    ];

    static ExcelData Tables => ExcelDataHelper.Instance.Data;

    public static int ExportExcel(string file)
    {
        var rows = header.Concat(ReadRows()).Select(row => row.Index().ToDictionary(cell => $"{cell.Index}", cell => cell.Item));
        MiniExcel.SaveAs(file, rows.ToList(), printHeader: false, sheetName: "csv", overwriteFile: true);
        Console.WriteLine("Write excel done!!!");
        return 0;
    }

    static List<object[]> ReadRows()
    {
        using var client = new GameClient(new SilentHost(), assets: AllContent.Prepare());
        var rows = new List<object[]>();
        foreach (var map in Tables.Rows("Scene"))
        {
            if (DataManager.Instance.Find<TextAsset>("Map" + map.id) == null) Console.WriteLine($"Map {map.id} has no layout");
            else rows.AddRange(RowsOf(DataManager.Instance.LoadMapItemData("Map" + map.id, isExportExcel: true), map.id));
        }
        return rows;
    }

    static IEnumerable<object[]> RowsOf(MapDetails map, string mapId) =>
        from region in map.UnlockRegionInfo.Where(region => region.RegionName != RegionSaveInfo.Other).Concat(map.LockRegionInfo)
        let area = Tables.Rows("SceneArea", "scene_id", mapId)
            .FirstOrDefault(row => row.GetValue("area_id") == region.RegionName).Int("id")
        from facility in map.MapItemDetails[region.RegionName].Index()
        select new object[]
        {
            area * FacilitiesPerArea + facility.Index,
            $"{region.RegionName} : {Tables.Row("Model", facility.Item.ModelType)?.GetValue("name")}",
            area,
            facility.Item.ModelLevel < 1 ? 1 : 0,
            facility.Item.ItemID,
            facility.Index,
        };
}
