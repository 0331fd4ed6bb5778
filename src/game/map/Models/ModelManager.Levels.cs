using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Shows the levels of facilities.</summary>
public sealed partial class ModelManager
{
    /// <summary>The item id that stands for an unspecified facility.</summary>
    const int AnyItem = 999;

    /// <summary>Kinds that bounce in one piece.</summary>
    static readonly HashSet<string> inOnePiece =
        ["VQ1_HX_lanchezuhe", "VQ1_G_qizi", "VQ1_K_xishutaii", "VQ1_K_yushi", "VQ1_G_qigang"];

    /// <summary>Name prefixes of parts that are not highlighted: lamps, effects and globes.</summary>
    static readonly HashSet<string> withoutGlow = ["DG", "BXWP", "EFF", "diqiuguang01", "diqiuguang02", "diqiu01", "diqiu02"];

    /// <summary>Shows a facility at a new level, or previews a level that is not yet bought.</summary>
    /// <param name="itemInfo">What the facility becomes.</param>
    /// <param name="itemDetails">What it is now.</param>
    /// <param name="doAnim">Despite its name, true skips the bounce and glow, as when a map is loaded.</param>
    public void UpgradeItem(ItemInfo itemInfo, ItemDetails itemDetails, bool upgrade, bool doAnim)
    {
        var current = CurrentModels(itemDetails);
        if (!upgrade && itemDetails.ModelLevel > 0)
        {
            foreach (var model in current) Highlight(model.Object, itemInfo);
            return;
        }
        foreach (var old in current) DataManager.Instance.RemovePoints(old.RegionName, old.Key);
        if (CreatItem(itemInfo, doAnim: false, itemDetails.RegionName, isLock: false, upgrade) is not { } instance) return;

        // The camera looks for the model before its first frame.
        instance.Get<Model>()!.MoveToWorldPosition();
        if (!upgrade)
        {
            SceneHelper.Instance.EnableAlphaHighLight(GetHighLightModelList(instance.Transform), itemInfo.ModelType);
            return;
        }
        foreach (var old in current) Replace(old, instance);
        if (doAnim) return;
        Highlight(instance, itemInfo);
        var upgraded = instance.Get<Model>()!;
        upgraded.UpgradeItemEff(childAnim: itemInfo.ItemID != AnyItem && !inOnePiece.Contains(upgraded.Kind));
    }

    /// <summary>The objects to highlight for a model, including the items that belong to it.</summary>
    public List<SceneObject> GetHighLightModelList(Transform subject)
    {
        var list = new List<SceneObject>();
        if (subject.Object.Get<Model>() is { } model)
            foreach (var belonging in BelongingTo(model))
                Add(belonging.Transform);
        Add(subject);
        return list;

        void Add(Transform part)
        {
            if (!part.Object.IsActive) return;
            if (!withoutGlow.Contains(part.Name.Split('_')[0])) list.Add(part.Object);
            foreach (var child in part.Children) Add(child);
        }
    }

    void Highlight(SceneObject model, ItemInfo item) =>
        SceneHelper.Instance.EnableHighLight(GetHighLightModelList(model.Transform), item.ModelType);

    /// <summary>The models that currently show a facility.</summary>
    Model[] CurrentModels(ItemDetails item) => item.ModelLevel == 0 ? [] :
    [
        .. Facilities(item.RegionName).Where(model => model.ModelKeyID == item.ModelKeyID
            && model.StartPosition.X == item.StartPosition[0].X && model.StartPosition.Z == item.StartPosition[0].Z),
    ];

    void Replace(Model old, SceneObject instance)
    {
        if (old.Get<CableCars>() is { } cars) instance.Get<CableCars>()?.TakeOver(cars);
        // Keep the points that are riding on the old model.
        foreach (var point in old.Object.GetAllBelow<PointRecord>()) point.Transform.SetParent(EquipParent);
        foreach (var belonging in BelongingTo(old)) belonging.Object.Destroy();
        old.Object.Destroy();
    }

    IEnumerable<Model> BelongingTo(Model owner) => facilities.Where(model => model.IsAlive() && model.RelationID == owner.Key);
}
