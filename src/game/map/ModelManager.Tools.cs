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
        var kind = MapTables.Model(MapTables.Level(itemID).Int("model_id"));
        if (kind == null || MakeLoose(kind.Int("index"), ModelConfig.EditorTagModel) is not { } made) return;
        made.ItemID = itemID;
        if (AllModel.Transform.Find(ModelConfig.MapTypeSelect)?.Children is not [.., var chosen]) return;
        made.Transform.Position = chosen.Position;
        if (chosen.Object.Get<Model>() is { } old) (made.RegionName, made.StartScale) = (old.RegionName, old.StartScale);
        chosen.Object.Destroy();
    }

    public void CreatItem(string itemID) => CreatItem(itemID.ToInt());

    /// <summary>Drops a mark on the ground for each place; the marks are the first models after the empty one.</summary>
    public void CreatMovePoint(string? regionName, Vector3[] posList)
    {
        for (var i = 0; i < posList.Length; i++)
        {
            if (MakeLoose(i + 1, ModelConfig.EditorTagMovePoint) is not { } made) continue;
            (made.ModelStateType, made.ModelLevel, made.RegionName) = (ModelStateType.Equip, i + 1, regionName ?? "");
            (made.StartPosition, made.StartRotation) = (posList[i], made.Transform.Rotation);
            made.Transform.LocalPosition = posList[i] with { Y = CheckGravity.DropHeight };
            made.Get<CheckGravity>()!.Release();
        }
    }

    /// <summary>Makes a model that falls to the ground when it is let go; null when there is none of that number.</summary>
    Model? MakeLoose(int index, string tag)
    {
        if (Models.ElementAtOrDefault(index) is not { } template) return null;
        var made = template.Create(EquipParent);
        made.Tag = tag;
        foreach (var part in made.GetAllBelow<Renderer>()) part.Object.Layer = Layers.Find("Model");
        made.GetOrAdd<MeshCollider>();
        made.GetOrAdd<CheckGravity>();
        var model = made.GetOrAdd<Model>();
        model.ModelType = Tables.Rows("Model", "model", template.Name)[0].Int("id");
        return model;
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
