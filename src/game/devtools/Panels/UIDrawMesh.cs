using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The panel of the grid mode: the grid's size, the next region's name and rank, and the list of regions.</summary>
public sealed class UIDrawMesh() : EditorPanel(BtnType.Btn_drawMesh)
{
    public TextField LengthText = null!, WidthText = null!, RegionRankText = null!, newRegionName = null!;
    public Dropdown ChoseRegionDropdown = null!;
    public RectTransform regionList = null!;

    readonly List<string> regionOptions = [];

    /// <summary>Offers the names of a map's areas.</summary>
    public void LoadRegionInfo(string mapName)
    {
        var areas = GlobalDataManater.Tables.Rows("SceneArea", "scene_id", mapName).Select(row => row.GetValue("area_id"));
        regionOptions.AddRange(areas.Except(regionOptions).ToList());
        ChoseRegionDropdown.SetOptions(regionOptions);
    }

    /// <summary>Offers and selects the typed name.</summary>
    public void AddRegion()
    {
        var name = newRegionName.Text = newRegionName.Text.Trim();
        if (name == "" || regionOptions.Contains(name)) return;
        regionOptions.Add(name);
        ChoseRegionDropdown.SetOptions(regionOptions);
        ChoseRegionDropdown.Value = regionOptions.Count - 1;
        World.Host.Settings.Set("RegionOptions", string.Join(',', regionOptions));
    }

    public void CopyInputsTo(DrawMeshMain grid)
    {
        grid.sceneLength = LengthText.Text;
        grid.sceneWidth = WidthText.Text;
        grid.levelId = RegionRankText.Text;
        grid.saveName = ChoseRegionDropdown.Text;
    }

    public void CreatRegionInfo(DrawMeshMain grid, IEnumerable<Model> items)
    {
        LengthText.Text = grid.sceneLength;
        WidthText.Text = grid.sceneWidth;
        var facilities = items.Where(item => !EditorItems.IsPoint(item)).ToLookup(item => item.RegionName);
        regionList.ShowRows(grid.Regions,
            (Label row, MeshData region) => row.Text = Describe(region, facilities[region.saveName]), "EditorRegionInfo");
    }

    static string Describe(MeshData region, IEnumerable<Model> facilities) =>
        Format.Text("editorRegionInfo", region.saveName, region.levelId, region.areaMeshData.Count)
        + string.Concat(facilities.Select(item =>
            "\n" + Format.Text("editorItemInfo", MapTables.Model(item.ModelType).Text("model"), item.ModelLevel)));
}
