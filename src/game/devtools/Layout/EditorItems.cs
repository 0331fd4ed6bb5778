using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The facilities and move points in the editor. They are its children, which is what the layout writer saves.</summary>
public sealed class EditorItems : Component
{
    const string MarkerTemplate = "move_point";
    const int MaxNewPoints = 6;

    public IEnumerable<Model> All => Transform.Children.Select(child => child.Object.Get<Model>().OrNull()).OfType<Model>();

    public static bool IsPoint(Model item) => item.Object.Tag == ModelConfig.EditorTagMovePoint;

    /// <summary>Replaces all items with a layout's, including the facilities that wait to be bought.</summary>
    public void Show(MapInfo layout)
    {
        Clear();
        foreach (var region in layout.SaveRegionInfo)
            foreach (var item in region.MapItemData.Concat(region.MovePointData))
                Load(item, region.RegionName);
    }

    public void Clear()
    {
        foreach (var item in All.ToList()) item.Object.DestroyNow();
    }

    public Model Create(EditorChoice choice)
    {
        var item = Create(choice.Model.Int("id"));
        item.ItemID = choice.ItemId;
        item.ModelKeyID = MapTables.Level(choice.ItemId).Int("list_id");
        item.ModelLevel = MapTables.Level(choice.ItemId).Int("lv");
        return item;
    }

    /// <summary>A copy belongs to the region in which it is saved.</summary>
    public Model Copy(Model original)
    {
        var copy = Create(original.ModelType);
        copy.ItemID = original.ItemID;
        copy.ModelKeyID = original.ModelKeyID;
        copy.ModelLevel = original.ModelLevel;
        copy.Transform.Position = original.Transform.Position;
        copy.Transform.Rotation = original.Transform.Rotation;
        return copy;
    }

    /// <summary>Puts points of the types 1, 2, 3 and so on at the first positions.</summary>
    public void CreatMovePoint(string regionName, IEnumerable<Vector3> posList)
    {
        foreach (var (index, position) in posList.Take(MaxNewPoints).Index())
        {
            var point = Create(ItemInfo.MovePoint + index + 1);
            point.ModelLevel = index + 1;
            point.RegionName = regionName;
            point.Transform.Position = position;
        }
    }

    /// <summary>Replaces a facility's appearance with that of a level, without changing what is saved.</summary>
    public Model ShowAs(Model item, int modelType)
    {
        var shown = Create(modelType);
        shown.ModelType = item.ModelType;
        shown.ItemID = item.ItemID;
        shown.ModelKeyID = item.ModelKeyID;
        shown.ModelLevel = item.ModelLevel;
        shown.RegionName = item.RegionName;
        shown.Source = item.Source;
        shown.Transform.Position = item.Transform.Position;
        shown.Transform.Rotation = item.Transform.Rotation;
        shown.Transform.SiblingIndex = item.Transform.SiblingIndex;
        item.Object.DestroyNow();
        return shown;
    }

    /// <summary>The item that a ray meets first.</summary>
    public Model? At(Ray ray) => World.Service<Physics>().RayCastAll(ray).OrderBy(hit => hit.Distance)
        .Select(hit => hit.Object.Get<Model>()).FirstOrDefault(item => item?.Transform.Parent == Transform);

    void Load(ItemInfo source, string regionName)
    {
        var item = Create(source.ModelType);
        item.Source = source;
        item.ItemID = source.ItemID;
        item.ModelKeyID = source.ModelKeyID;
        item.ModelLevel = source.ModelLevel;
        item.RegionName = regionName;
        item.Transform.Position = LayoutText.ParsePositions(source.StartPosition)[0];
        item.Transform.Rotation = LayoutText.Rotation(source.StartRotation);
    }

    /// <summary>A facility without a model is shown as a marker, so that saving does not lose it.</summary>
    Model Create(int modelType)
    {
        var isPoint = modelType >= ItemInfo.MovePoint;
        var assets = AssetManager.Instance;
        var template = isPoint ? null : assets.Find<Template>(MapTables.Model(modelType).Text("model"));
        var instance = (template ?? assets.Find<Template>(MarkerTemplate)!).Create(Transform);
        instance.Tag = isPoint ? ModelConfig.EditorTagMovePoint : ModelConfig.EditorTagModel;
        instance.GetOrAdd<MeshCollider>();
        if (isPoint) instance.Get<Renderer>()!.Materials[0].Color = DrawMeshMain.CreateColor(modelType - ItemInfo.MovePoint);
        var item = instance.GetOrAdd<Model>();
        item.ModelType = modelType;
        item.ModelStateType = ModelStateType.Equip;
        return item;
    }
}
