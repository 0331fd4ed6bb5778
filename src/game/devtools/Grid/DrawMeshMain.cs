using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The editor's grid and its regions. A map has some 10,000 cells, so the cell under the pointer is computed, and only painted
/// cells have an object.
/// </summary>
public sealed class DrawMeshMain : Component, ILayoutGrid
{
    const int Margin = 8;
    const float CellAlpha = 0.75f, LineWidth = 0.04f;

    /// <summary>Half the height of a region's box, whose center <see cref="RegionHeight"/> gives.</summary>
    const float BoxHalfHeight = 0.5f;

    static readonly Color selectedColor = FromBytes(157, 0, 11);

    public Transform parentTf = null!, parentTfm = null!;
    public SelectionObject picker = null!;

    readonly List<(int X, int Z)> selection = [];
    readonly Dictionary<(int X, int Z), Renderer> paintedCells = [];
    readonly Dictionary<(int X, int Z), float> floorHeights = [];
    int length, width;

    public string sceneLength { get; set; } = "8";

    public string sceneWidth { get; set; } = "8";

    /// <summary>The name of the next region.</summary>
    public string saveName { get; set; } = "";

    public string levelId { get; set; } = "0";

    public bool isRule { get; set; } = true;

    public SaveMeshData meshSaveData { get; private set; } = new();

    public List<MeshData> Regions => meshSaveData.meshDataList;

    public string GridLength => $"{length}";

    public string GridWidth => $"{width}";

    EditorItems Items => Object.GetAbove<ControlllManager>()!.items;

    public static Color CreateColor(int index) => index switch
    {
        <= 3 => FromBytes(100 - 86 * index, 100 + 45 * index, 100 + 20 * index),
        <= 7 => FromBytes(10, 24 + 50 * index, 255 + 33 * index),
        _ => FromBytes(60 * index, 220 + 115 * index, 220 + 35 * index),
    };

    public void SetShown(bool isShown)
    {
        parentTf.Object.SetActive(isShown);
        picker.Enabled = isShown;
    }

    /// <summary>Takes over a layout's regions. A layout without a grid size gets one that holds them all.</summary>
    public void Show(string mapId, MapInfo layout)
    {
        var regions = layout.SaveRegionInfo.Where(region => region.RegionName != RegionSaveInfo.Other).Select(region =>
            new MeshData { saveName = region.RegionName, levelId = $"{region.RegionLevel}", areaMeshData = region.AreaMeshData });
        var cells = layout.SaveRegionInfo.SelectMany(region => region.AreaMeshData).DefaultIfEmpty().ToList();
        sceneLength = layout.MapMeshLength ?? $"{cells.Max(cell => cell.x) + Margin}";
        sceneWidth = layout.MapMeshWidth ?? $"{cells.Max(cell => cell.z) + Margin}";
        Import(new SaveMeshData { mapId = mapId, meshDataList = [.. regions] });
    }

    public void Import(SaveMeshData data)
    {
        meshSaveData = data;
        selection.Clear();
        CreationMesh(0, 0);
    }

    /// <summary>Lays the grid. A size of 0 is taken from <see cref="sceneLength"/> or <see cref="sceneWidth"/>.</summary>
    public void CreationMesh(int mapMeshLength, int mapMeshWidth)
    {
        length = mapMeshLength != 0 ? mapMeshLength : sceneLength.ToInt();
        width = mapMeshWidth != 0 ? mapMeshWidth : sceneWidth.ToInt();
        CreationMap();
        SelectMeshsRender();
    }

    public void DestroyAll()
    {
        Items.Clear();
        meshSaveData.OnDestroyList();
        selection.Clear();
        length = width = 0;
        CreationMap();
        SelectMeshsRender();
    }

    /// <summary>The position of the floor in the cell that a ray meets; null outside the grid.</summary>
    public Vector3? GroundAt(Ray ray) => CellAt(ray) is { } cell ? FloorOf(cell) : null;

    /// <summary>Tries the terraces from the top down.</summary>
    public (int X, int Z)? CellAt(Ray ray)
    {
        foreach (var height in floorHeights.Values.Append(0).Distinct().OrderDescending())
        {
            var point = ray.At((height - ray.Origin.Y) / ray.Direction.Y);
            var cell = ((int)MathF.Round(point.X), (int)MathF.Round(point.Z));
            if (IsInside(cell) && floorHeights.GetValueOrDefault(cell) == height) return cell;
        }
        return null;
    }

    /// <summary>Toggles a cell's selection.</summary>
    public void SceneGUI((int X, int Z) cell)
    {
        if (!selection.Remove(cell)) selection.Add(cell);
        SelectMeshsRender();
    }

    public void OnMouseHold((int X, int Z) cell)
    {
        if (!selection.Contains(cell)) SceneGUI(cell);
    }

    public void SaveRegion()
    {
        var region = new MeshData { saveName = saveName, levelId = levelId, isRule = isRule };
        foreach (var (x, z) in selection) region.AddAreaMeshData(new() { x = x, z = z, name = saveName });
        Items.CreatMovePoint(saveName, selection.Select(FloorOf));
        meshSaveData.AddSaveAreaMeshData(region, parentTfm.Position);
        CancelSelect();
    }

    public void CancelSelect()
    {
        selection.Clear();
        SelectMeshsRender();
    }

    /// <summary>Paints the regions, later ones over earlier ones, and the selection over all of them.</summary>
    public void SelectMeshsRender()
    {
        var colors = new Dictionary<(int X, int Z), Color>();
        floorHeights.Clear();
        foreach (var (index, region) in Regions.Index())
        {
            foreach (var cell in region.areaMeshData.Select(cell => (cell.x, cell.z)).Where(IsInside))
            {
                colors[cell] = CreateColor(index);
                floorHeights[cell] = Math.Max(floorHeights.GetValueOrDefault(cell, float.MinValue), FloorHeightOf(region));
            }
        }
        foreach (var cell in selection) colors[cell] = selectedColor;

        foreach (var cell in paintedCells.Keys.Except(colors.Keys).ToList())
            if (paintedCells.Remove(cell, out var stale))
                stale.Object.DestroyNow();
        foreach (var (cell, color) in colors) Paint(cell, color);
    }

    static Color FromBytes(int red, int green, int blue) =>
        new((byte)red / 255f, (byte)green / 255f, (byte)blue / 255f, 1);

    static SceneObject CreateTile(Transform parent) => AssetManager.Instance.Find<Template>("grid_cell")!.Create(parent);

    bool IsInside((int X, int Z) cell) => cell.X >= 0 && cell.X < length && cell.Z >= 0 && cell.Z < width;

    float FloorHeightOf(MeshData region) => RegionHeight.Of(meshSaveData.mapId, region.saveName) - BoxHalfHeight;

    Vector3 FloorOf((int X, int Z) cell) => new(cell.X, floorHeights.GetValueOrDefault(cell), cell.Z);

    void Paint((int X, int Z) cell, Color color)
    {
        if (!paintedCells.TryGetValue(cell, out var tile))
        {
            tile = paintedCells[cell] = CreateTile(parentTf).Get<Renderer>()!;
            tile.Object.Name = $"Mesh{cell.X}-{cell.Z}";
        }
        if (tile.Transform.Position != FloorOf(cell)) tile.Transform.Position = FloorOf(cell);
        if (tile.Materials[0].Color != color.WithAlpha(CellAlpha)) tile.Materials[0].Color = color.WithAlpha(CellAlpha);
    }

    /// <summary>Draws the lines between the cells.</summary>
    void CreationMap()
    {
        foreach (var line in parentTfm.Children.ToList()) line.Object.DestroyNow();
        if (length <= 0 || width <= 0) return;
        for (var x = 0; x <= length; x++) AddLine(new(x - 0.5f, 0, (width - 1) / 2f), new(LineWidth, 1, width));
        for (var z = 0; z <= width; z++) AddLine(new((length - 1) / 2f, 0, z - 0.5f), new(length, 1, LineWidth));

        void AddLine(Vector3 center, Vector3 scale)
        {
            var line = CreateTile(parentTfm).Transform;
            line.LocalPosition = center;
            line.LocalScale = scale;
        }
    }
}
