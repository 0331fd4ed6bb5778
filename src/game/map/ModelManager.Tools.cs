using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Functions for the layout tools and for testers.</summary>
public sealed partial class ModelManager
{
    /// <summary>Replaces the most recently selected object with an item's model.</summary>
    public void CreatItem(int itemID)
    {
        var kind = MapTables.Model(MapTables.Level(itemID).Int("model_id"));
        if (kind == null || CreateDroppable(kind.Int("index"), ModelConfig.EditorTagModel) is not { } instance) return;
        instance.ItemID = itemID;
        if (AllModel.Transform.Find(ModelConfig.MapTypeSelect)?.Children is not [.., var chosen]) return;
        instance.Transform.Position = chosen.Position;
        if (chosen.Object.Get<Model>() is { } old) (instance.RegionName, instance.StartScale) = (old.RegionName, old.StartScale);
        chosen.Object.Destroy();
    }

    public void CreatItem(string itemID) => CreatItem(itemID.ToInt());

    /// <summary>Creates a model that falls to the ground when released; null if the index has no model.</summary>
    Model? CreateDroppable(int index, string tag)
    {
        if (Models.ElementAtOrDefault(index) is not { } template) return null;
        var instance = template.Create(EquipParent);
        instance.Tag = tag;
        foreach (var part in instance.GetAllBelow<Renderer>()) part.Object.Layer = Layers.Find("Model");
        instance.GetOrAdd<MeshCollider>();
        instance.GetOrAdd<CheckGravity>();
        var model = instance.GetOrAdd<Model>();
        model.ModelType = Tables.Rows("Model", "model", template.Name)[0].Int("id");
        return model;
    }

    /// <summary>Z upgrades the order area; X and C make the ground clean and dirty.</summary>
    void CheckTestKeys()
    {
        var input = World.Service<Input>();
        if (input.IsPressed(Key.Z))
        {
            OrderAreaLevelChange(1, doAnim: true);
            CreatTips("ski_resort", TipsType.Hire, true);
        }
        if (input.IsPressed(Key.X)) Bus.Fire(Msg.ChangeSceneMaterial, "0");
        if (input.IsPressed(Key.C)) Bus.Fire(Msg.ChangeSceneMaterial, "1");
    }
}
