using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The region editor: selects cells of the grid, saves them as named regions and paints those.</summary>
public sealed class DrawMeshMain : Component
{
    /// <summary>Spare cells beyond the regions of a layout that gives no grid size.</summary>
    const int Margin = 8;

    static readonly Color selectedColor = FromBytes(157, 0, 11);

    public MeshRenderer lines = null!, tiles = null!;
    public SelectionObject picker = null!;

    readonly List<Cell> selection = [];
    string mapId = "";

    /// <summary>Raised when the grid or its regions have changed.</summary>
    public Action? Changed { get; set; }

    public string sceneLength { get; set; } = "8";

    public string sceneWidth { get; set; } = "8";

    /// <summary>The name of the next region.</summary>
    public string saveName { get; set; } = "";

    /// <summary>The rank of the next region.</summary>
    public string levelId { get; set; } = "0";

    /// <summary>Whether the next region is a plain rectangle.</summary>
    public bool isRule { get; set; } = true;

    public SaveMeshData meshSaveData { get; private set; } = new();

    public CellGrid Grid { get; private set; } = new(0, 0, "", [], []);

    public List<MeshData> Regions => meshSaveData.meshDataList;

    public int SelectedCount => selection.Count;

    static EditorItems Items => ControlllManager.Instance.items;

    /// <summary>The colour of the region at an index of the list.</summary>
    public static Color CreateColor(int index) => index switch
    {
        <= 3 => FromBytes(100 - 86 * index, 100 + 45 * index, 100 + 20 * index),
        <= 7 => FromBytes(10, 24 + 50 * index, 255 + 33 * index),
        _ => FromBytes(60 * index, 220 + 115 * index, 220 + 35 * index),
    };

    /// <summary>Switches painting on or off. The lines always show.</summary>
    public void SetShown(bool isShown)
    {
        tiles.Object.SetActive(isShown);
        picker.Enabled = isShown;
    }

    /// <summary>Takes over a layout's regions. A layout without a grid size gets one that holds them all.</summary>
    public void Show(string map, MapInfo layout)
    {
        var regions = layout.SaveRegionInfo.Where(region => region.RegionName != RegionSaveInfo.Other).Select(region =>
            new MeshData { saveName = region.RegionName, levelId = $"{region.RegionLevel}", areaMeshData = region.AreaMeshData });
        var cells = layout.SaveRegionInfo.SelectMany(region => region.AreaMeshData).DefaultIfEmpty().ToList();
        mapId = map;
        sceneLength = layout.MapMeshLength ?? $"{cells.Max(cell => cell.x) + Margin}";
        sceneWidth = layout.MapMeshWidth ?? $"{cells.Max(cell => cell.z) + Margin}";
        Import(new SaveMeshData { mapId = map, meshDataList = [.. regions] });
    }

    public void Import(SaveMeshData data)
    {
        meshSaveData = data;
        CreationMesh(0, 0);
    }

    /// <summary>Lays the grid. A size of 0 is taken from <see cref="sceneLength"/> or <see cref="sceneWidth"/>.</summary>
    public void CreationMesh(int mapMeshLength, int mapMeshWidth) =>
        Lay(mapMeshLength != 0 ? mapMeshLength : sceneLength.ToInt(), mapMeshWidth != 0 ? mapMeshWidth : sceneWidth.ToInt());

    /// <summary>Removes the grid, its regions and all items.</summary>
    public void DestroyAll()
    {
        Items.Clear();
        meshSaveData.OnDestroyList();
        Lay(0, 0);
    }

    /// <summary>Toggles a cell's selection.</summary>
    public void SceneGUI(Cell cell)
    {
        if (!selection.Remove(cell)) selection.Add(cell);
        SelectMeshsRender();
    }

    /// <summary>Selects a cell that the held pointer passes.</summary>
    public void OnMouseHold(Cell cell)
    {
        if (!selection.Contains(cell)) SceneGUI(cell);
    }

    /// <summary>Saves the selected cells as a region, replacing one of the same name, and gives it its first points.</summary>
    public void SaveRegion()
    {
        var region = new MeshData { saveName = saveName, levelId = levelId, isRule = isRule };
        foreach (var (x, z) in selection) region.AddAreaMeshData(new() { x = x, z = z, name = saveName });
        meshSaveData.AddSaveAreaMeshData(region, Transform.Position);
        Grid = CreateGrid(Grid.Length, Grid.Width);
        Items.CreatMovePoint(saveName, selection.Select(Grid.FloorOf));
        Redraw();
    }

    public void CancelSelect()
    {
        selection.Clear();
        SelectMeshsRender();
    }

    /// <summary>Paints the regions, later ones over earlier ones, and the selection over all of them.</summary>
    public void SelectMeshsRender()
    {
        var colors = new Dictionary<Cell, Color>();
        foreach (var (index, region) in Regions.Index())
            foreach (var cell in Grid.CellsOf(region))
                colors[cell] = CreateColor(index);
        foreach (var cell in selection) colors[cell] = selectedColor;

        var mesh = new CellMesh();
        foreach (var (cell, color) in colors) mesh.AddTile(Grid.FloorOf(cell), color);
        mesh.ShowIn(tiles);
    }

    static Color FromBytes(int red, int green, int blue) => new((byte)red / 255f, (byte)green / 255f, (byte)blue / 255f);

    void Lay(int length, int width)
    {
        Grid = CreateGrid(length, width);
        Redraw();
    }

    CellGrid CreateGrid(int length, int width) =>
        new(length, width, mapId, Regions, ControlllManager.Instance.scenery.Object.GetAllBelow<NavPlate>());

    void Redraw()
    {
        Grid.DrawLines(lines);
        CancelSelect();
        Changed?.Invoke();
    }
}
