using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>What the layout tools and testers use.</summary>
public sealed partial class ModelManager
{
    /// <summary>Puts the model of an item in place of the thing that was chosen last.</summary>
    public void CreatItem(int itemID)
    {
        var row = MapTables.Model(MapTables.Level(itemID).Int("model_id"));
        if (row == null || Models[row.Int("index")] is not { } template) return;
        var made = template.Create(EquipParent);
        var model = SetLoose(made, ModelConfig.EditorTagModel);
        model.ItemID = itemID;
        if (AllModel.Transform.Find(ModelConfig.MapTypeSelect)?.Children is not [.., var chosen]) return;
        made.Transform.Position = chosen.Position;
        if (chosen.Object.Get<Model>() is { } old) (model.RegionName, model.StartScale) = (old.RegionName, old.StartScale);
        chosen.Object.Destroy();
    }

    public void CreatItem(string itemID) => CreatItem(itemID.ToInt());

    /// <summary>Drops a mark on the ground for each place; the marks are the first models after the empty one.</summary>
    public void CreatMovePoint(string? regionName, Vector3[] posList)
    {
        for (var i = 0; i < posList.Length; i++)
        {
            if (Models[i + 1] is not { } template) continue;
            var made = template.Create(EquipParent);
            var model = SetLoose(made, ModelConfig.EditorTagMovePoint);
            (model.ModelStateType, model.ModelLevel, model.RegionName) = (ModelStateType.Equip, i + 1, regionName ?? "");
            (model.StartPosition, model.StartRotation) = (posList[i], made.Transform.Rotation);
            made.Transform.LocalPosition = posList[i] with { Y = CheckGravity.DropHeight };
            made.Get<CheckGravity>()!.Release();
        }
    }

    /// <summary>Lets a thing fall to the ground when it is let go.</summary>
    static Model SetLoose(SceneObject thing, string tag)
    {
        thing.Tag = tag;
        foreach (var part in thing.GetAllBelow<Renderer>()) part.Object.Layer = Layers.Find("Model");
        thing.GetOrAdd<MeshCollider>();
        thing.GetOrAdd<CheckGravity>();
        return thing.GetOrAdd<Model>();
    }

    /// <summary>Z raises the order area, X and C clean the ground and make it dirty.</summary>
    void CheckTestKeys()
    {
        var input = World.Service<Input>();
        if (input.IsPressed(Key.Z))
        {
            OrderAreaLevelChange(1, doAnim: true);
            CreatTips("ski_resort", TipsType.Hire, true);
        }
        if (input.IsPressed(Key.X)) Bus.Fire("Msg_ChangeSceneMaterial", "0");
        if (input.IsPressed(Key.C)) Bus.Fire("Msg_ChangeSceneMaterial", "1");
    }
}
