using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The panel of the region editor: the grid's size, the next region's name and rank, and the list of regions.</summary>
public sealed class UIDrawMesh() : EditorPanel(BtnType.Btn_drawMesh)
{
    const string OptionsSetting = "RegionOptions";

    public TextField LengthText = null!, WidthText = null!, RegionRankText = null!, newRegionName = null!;
    public Dropdown ChoseRegionDropdown = null!;
    public Toggle isRule = null!;
    public Button fileButton = null!;
    public RectTransform regionList = null!;

    /// <summary>The parent of the names that float over the regions.</summary>
    public RectTransform tags = null!;

    readonly List<string> regionOptions = [];
    string mapId = "";

    static ControlllManager Editor => ControlllManager.Instance;

    /// <summary>Adds the names of a map's areas to the choice.</summary>
    public void LoadRegionInfo(string mapName)
    {
        mapId = mapName;
        Offer(Tables.Rows("SceneArea", "scene_id", mapName).Select(row => row.GetValue("area_id")));
    }

    /// <summary>Adds the typed name to the choice and selects it.</summary>
    public void AddRegion()
    {
        var name = newRegionName.Text.Trim();
        newRegionName.Text = name;
        if (name == "") return;
        Choose(name);
        DeviceSettings.Set(OptionsSetting, string.Join(',', regionOptions));
    }

    public void CopyInputsTo(DrawMeshMain grid)
    {
        grid.sceneLength = LengthText.Text;
        grid.sceneWidth = WidthText.Text;
        grid.levelId = RegionRankText.Text;
        grid.saveName = ChoseRegionDropdown.Text;
        grid.isRule = isRule.IsOn;
    }

    /// <summary>Lists the regions with their facilities, and names them on the map.</summary>
    public void CreatRegionInfo()
    {
        var grid = Editor.drawMeshMain;
        LengthText.Text = grid.sceneLength;
        WidthText.Text = grid.sceneWidth;
        var facilities = Editor.items.All.Where(item => !EditorChoice.Of(item).IsPoint).ToLookup(item => item.RegionName);
        regionList.ShowRows(grid.Regions.Index(), (RegionRow row, (int Index, MeshData Region) entry) => row.Show(
            entry.Region, DrawMeshMain.CreateColor(entry.Index), LayoutWriter.StartsLocked(mapId, entry.Region.saveName),
            facilities[entry.Region.saveName], () => GoTo(entry.Region)));
        tags.ShowRows(grid.Regions.Where(region => CenterOf(region) != null), (Label tag, MeshData region) =>
        {
            tag.Text = region.saveName;
            tag.Object.GetOrAdd<VenueAnchor>().Follow(null, CenterOf(region)!.Value, Editor.mCamera.Camera);
        }, "RegionTag");
    }

    static Vector3? CenterOf(MeshData region)
    {
        var grid = Editor.drawMeshMain.Grid;
        var floors = grid.CellsOf(region).Select(grid.FloorOf).ToList();
        return floors.Count == 0 ? null : floors.Aggregate(Vector3.Add) / floors.Count;
    }

    /// <summary>Shows a region and makes it the one that "Save region" replaces.</summary>
    void GoTo(MeshData region)
    {
        Choose(region.saveName);
        RegionRankText.Text = region.levelId;
        if (CenterOf(region) is { } center) Editor.mCamera.LookAt(center);
    }

    void Choose(string name)
    {
        Offer([name]);
        ChoseRegionDropdown.Value = regionOptions.IndexOf(name);
    }

    void Offer(IEnumerable<string> names)
    {
        regionOptions.AddRange([.. names.Except(regionOptions)]);
        ChoseRegionDropdown.SetOptions(regionOptions);
    }
}
