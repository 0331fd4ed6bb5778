using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Builds the map: a box for each region and a model for each facility.</summary>
public sealed partial class ModelManager
{
    /// <summary>The initial pool size of each effect.</summary>
    const int EffectCopies = 20;

    static readonly string[] attachPoints = ["AddPoint", "Addpoint"];

    readonly List<Model> facilities = [];
    readonly Dictionary<string, Accents?> accents = [];
    readonly Trimmings trimmings;

    public ModelManager() => trimmings = new(this);

    /// <summary>Facility templates by the "index" column of "Model"; the map's own templates override the shared ones.</summary>
    public Template?[] Models { get; private set; } = [];

    /// <summary>Loads the templates and builds the map from its layout.</summary>
    public void SortItems()
    {
        Models = new Template?[Tables.Rows("Model").Max(row => row.Int("index")) + 1];
        AddModels(DataManager.Instance.Find<Template>("itemperfabs0"));
        AddModels(AssetManager.Instance.Find<Template>("itemperfabs" + Player.m_mapId));
        foreach (var effect in (string[])["yanwu", "tandong"])
            if (DataManager.Instance.Find<Template>(effect) is { } template)
                ObjectPoolManager.Instance.Init(template, EffectCopies);
        try
        {
            DataManager.Instance.LoadMapItemData("Map" + Player.m_mapId, isExportExcel: false);
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"load map {Player.m_mapId} error: {error}");
        }
    }

    /// <summary>Creates an invisible box over a region's cells, built or not, used for taps and as a camera target.</summary>
    public void CreatRegion(RegionSaveInfo regionSaveInfo)
    {
        var name = regionSaveInfo.RegionName;
        var cells = regionSaveInfo.AreaMeshData;
        if (name == RegionSaveInfo.Other || cells.Count == 0) return;
        var isOrderArea = name == MapTraits.Current.OrderArea;
        var hasPage = MapTables.Area(name)?.GetValue("showInUI") != "0" || name is AreaName.Office or AreaName.Storehouse;
        if (!hasPage && !isOrderArea) return;

        var (left, right) = (cells.Min(cell => cell.x), cells.Max(cell => cell.x));
        var (near, far) = (cells.Min(cell => cell.z), cells.Max(cell => cell.z));
        var isTrack = Player.m_mapId == "3" && name == "racecourse";
        var box = new SceneObject(name, EquipParent)
        {
            Tag = isOrderArea ? MapTaps.ProductionBox : ModelConfig.EditorTagRegion,
            Layer = Layers.Find(isOrderArea ? "Model" : "Region"),
        };
        var collider = box.Add<BoxCollider>();
        collider.Size = new(isTrack ? 2 * (right - left) : right - left + 1, 1, far - near + 1);
        collider.IsTrigger = true;
        var center = new Vector3((left + right) * 0.5f, RegionHeight.Of(Player.m_mapId, name), (near + far) * 0.5f);
        box.Transform.LocalPosition = center - GetMapShiftPos();
        regionBoxes[name] = box;
    }

    /// <summary>Creates a facility in the venue; null if it has no model.</summary>
    /// <param name="doAnim">Not used.</param>
    /// <param name="isLock">Keep it hidden until its region opens.</param>
    /// <param name="addMovePoint">
    /// Make it an obstacle, and turn its parts named like "AddPoint(8" into move points of that type.
    /// </param>
    public SceneObject? CreatItem(ItemInfo itemInfo, bool doAnim, string? regionName, bool isLock, bool addMovePoint)
    {
        var row = MapTables.Model(itemInfo.ModelType);
        if (row == null || Models.ElementAtOrDefault(row.Int("index")) is not { } template)
        {
            LogUtil_qbt.LogError($"Creat Model Error >>>> {itemInfo.ModelType} >> {itemInfo.ItemID} >> {row.Int("index")}");
            return null;
        }
        // Build in one batch, so that the components of a locked facility never receive Awake.
        var instance = World.Build(() =>
        {
            var instance = template.Create(EquipParent);
            Place(instance, itemInfo, regionName);
            trimmings.AddTo(instance.Get<Model>()!);
            if (addMovePoint) instance.Add<NavObstacle>();
            if (row.Int("type") != 5) instance.GetOrAdd<MeshCollider>();
            if (IsOutdoors(itemInfo.RegionName)) PutOutdoors(instance);
            instance.SetActive(!isLock);
            return instance;
        });
        AccentsOf(regionName)?.Paint(instance);
        if (addMovePoint) AddPoints(instance.Transform, itemInfo);
        return instance;
    }

    /// <summary>The map's own meshes as they are when every region is built, whatever is visible now.</summary>
    internal IEnumerable<MeshRenderer> BuiltArt()
    {
        return AllModel.Transform.Children.Where(part => part != EquipParent).SelectMany(Below);

        IEnumerable<MeshRenderer> Below(Transform part)
        {
            if (part.Object.Get<MeshRenderer>() is { } mesh) yield return mesh;
            var children = art.IsRoofGroup(part) ? part.Children.Where(RegionArt.IsBuilt) : part.Children;
            foreach (var below in children.SelectMany(Below)) yield return below;
        }
    }

    void AddModels(Template? holder)
    {
        foreach (var template in holder?.Children ?? [])
            if (Tables.Rows("Model", "model", template.Name) is [var row, ..])
                Models[row.Int("index")] = template;
    }

    void Place(SceneObject instance, ItemInfo item, string? regionName)
    {
        var model = instance.GetOrAdd<Model>();
        model.ModelType = item.ModelType;
        model.ItemID = item.ItemID;
        model.ModelKeyID = item.ModelKeyID;
        model.ModelLevel = item.ModelLevel;
        model.ModelStateType = ModelStateType.Equip;
        model.StartPosition = LayoutText.Vector(item.StartPosition);
        model.StartRotation = LayoutText.Rotation(item.StartRotation);
        model.StartScale = LayoutText.Vector(item.StartScale);
        model.RegionName = regionName ?? "";
        model.RelationID = item.RelationID ?? "";
        facilities.Add(model);
        if (instance.Tag != ModelConfig.EditorTagMovePoint) instance.Tag = ModelConfig.EditorTagModel;
        instance.Transform.LocalPosition = model.StartPosition;
        instance.Transform.Rotation = model.StartRotation;
    }

    static bool IsOutdoors(string? region) =>
        region is AreaName.Parking or "ski_resort" or "swim_pool" or "dive_area" or "surf_area"
        || region == "bar" && Player.m_mapId == Define.SeasideMapID;

    static void PutOutdoors(SceneObject thing)
    {
        if (!IsAttachPoint(thing.Name)) thing.Layer = Layers.Find("Outdoor");
        foreach (var part in thing.Transform.Children)
            if (part.Object.ActiveSelf)
                PutOutdoors(part.Object);
    }

    internal static bool IsAttachPoint(string name) => attachPoints.Contains(name.Split('(')[0]);

    static void AddPoints(Transform part, ItemInfo owner)
    {
        if (IsAttachPoint(part.Name) && part.Name.Split('(') is [_, var type, ..])
            DataManager.Instance.CreatPoint(type, owner.RegionName ?? "", part.Position, part.Rotation, owner.StartPosition);
        foreach (var child in part.Children) AddPoints(child, owner);
    }

    /// <summary>A region's accent colours, stored on its art object in the scene.</summary>
    Accents? AccentsOf(string? regionName)
    {
        if (regionName == null) return null;
        if (!accents.TryGetValue(regionName, out var found))
            accents[regionName] = found = AllModel.Transform.FindDeep(regionName + "_art")?.Object.Get<Accents>();
        return found;
    }

    IEnumerable<Model> Facilities(string regionName, bool includeInactive = false)
    {
        facilities.RemoveAll(model => !model.IsAlive());
        return facilities.Where(model => model.RegionName == regionName && (includeInactive || model.Object.IsActive));
    }
}
