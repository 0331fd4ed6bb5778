using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The facilities and move points in the editor. They are its children, which is what the layout writer saves.</summary>
public sealed class EditorItems : Component
{
    /// <summary>How far a carried item floats above the floor.</summary>
    public const float CarryHeight = 0.6f;

    const int MaxNewPoints = 6;

    public IEnumerable<Model> All => Transform.Children.Select(child => child.Object.Get<Model>().OrNull()).OfType<Model>();

    /// <summary>Lets an item fall from a height onto a place on the floor.</summary>
    public static void CheckPosByGravity(Model item, Vector3 floor, float height = CarryHeight)
    {
        item.Transform.Position = floor + Vector3.UnitY * height;
        item.Object.GetOrAdd<CheckGravity>().Release(floor.Y);
    }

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

    /// <summary>Ends every fall at once, so that the items can be moved or saved.</summary>
    public void Land()
    {
        foreach (var item in All) item.Get<CheckGravity>()?.Land();
    }

    /// <summary>A facility without a model is shown as a marker, so that saving does not lose it.</summary>
    public Model Create(EditorChoice choice)
    {
        var assets = AssetManager.Instance;
        var template = assets.Find<Template>(choice.TemplateName) ?? assets.Find<Template>(EditorChoice.OfPoint(0).TemplateName)!;
        var instance = template.Create(Transform);
        instance.Tag = choice.IsPoint ? ModelConfig.EditorTagMovePoint : ModelConfig.EditorTagModel;
        if (choice.IsPoint) instance.Get<Renderer>()!.Materials[0].Color = choice.Tint;
        // Triggers can be picked, and a falling item passes through them instead of coming to rest on its neighbours.
        foreach (var part in instance.GetAllBelow<MeshRenderer>()) part.Object.GetOrAdd<MeshCollider>().IsTrigger = true;

        var item = instance.GetOrAdd<Model>();
        item.ModelType = choice.ModelType;
        item.ItemID = choice.ItemId;
        item.ModelKeyID = MapTables.Level(choice.ItemId).Int("list_id");
        item.ModelLevel = choice.IsPoint ? choice.ModelType - ItemInfo.MovePoint : MapTables.Level(choice.ItemId).Int("lv");
        item.ModelStateType = ModelStateType.Equip;
        return item;
    }

    /// <summary>A copy belongs to the region in which it is saved.</summary>
    public Model Copy(Model original) => Create(EditorChoice.Of(original), original.Transform);

    /// <summary>Puts another model in an item's place and region.</summary>
    public Model Replace(Model item, EditorChoice choice)
    {
        var replacement = Create(choice, item.Transform);
        replacement.RegionName = item.RegionName;
        replacement.StartScale = item.StartScale;
        if (replacement.ModelKeyID == item.ModelKeyID) replacement.Source = item.Source;
        replacement.Transform.SiblingIndex = item.Transform.SiblingIndex;
        item.Object.DestroyNow();
        return replacement;
    }

    /// <summary>Drops points of the types 1, 2, 3 and so on onto the first positions.</summary>
    public void CreatMovePoint(string regionName, IEnumerable<Vector3> posList)
    {
        foreach (var (index, position) in posList.Take(MaxNewPoints).Index())
        {
            var point = Create(EditorChoice.OfPoint(index + 1));
            point.RegionName = regionName;
            CheckPosByGravity(point, position, CheckGravity.DropHeight);
        }
    }

    /// <summary>The item that a ray meets first.</summary>
    public Model? At(Ray ray) => World.Service<Physics>().RayCastAll(ray)
        .Select(hit => hit.Object.GetAbove<Model>()).FirstOrDefault(item => item?.Transform.Parent == Transform);

    Model Create(EditorChoice choice, Transform place)
    {
        var item = Create(choice);
        item.Transform.Position = place.Position;
        item.Transform.Rotation = place.Rotation;
        return item;
    }

    void Load(ItemInfo source, string regionName)
    {
        var item = Create(new EditorChoice(source.ModelType, source.ItemID));
        item.Source = source;
        item.ModelKeyID = source.ModelKeyID;
        item.ModelLevel = source.ModelLevel;
        item.RegionName = regionName;
        item.Transform.Position = LayoutText.ParsePositions(source.StartPosition)[0];
        item.Transform.Rotation = LayoutText.Rotation(source.StartRotation);
    }
}
