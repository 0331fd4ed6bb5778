using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Shows the levels of facilities.</summary>
public sealed partial class ModelManager
{
    /// <summary>A facility of no certain kind.</summary>
    const int AnyItem = 999;

    /// <summary>Kinds that bounce in one piece.</summary>
    static readonly HashSet<string> inOnePiece =
        ["VQ1_HX_lanchezuhe", "VQ1_G_qizi", "VQ1_K_xishutaii", "VQ1_K_yushi", "VQ1_G_qigang"];

    /// <summary>What does not glow with a facility: lamps, effects and globes, by the first part of their names.</summary>
    static readonly HashSet<string> withoutGlow = ["DG", "BXWP", "EFF", "diqiuguang01", "diqiuguang02", "diqiu01", "diqiu02"];

    /// <summary>Shows a facility at another level, or lets the player see a level before it is bought.</summary>
    /// <param name="itemInfo">What the facility becomes.</param>
    /// <param name="itemDetails">What it is now.</param>
    public void UpgradeItem(ItemInfo itemInfo, ItemDetails itemDetails, bool upgrade, bool doAnim)
    {
        var standing = Standing(itemDetails);
        if (!upgrade && itemDetails.ModelLevel > 0)
        {
            foreach (var model in standing) Highlight(model.Object, itemInfo);
            return;
        }
        if (CreatItem(itemInfo, false, itemDetails.RegionName, false, upgrade) is not { } made) return;
        if (!upgrade)
        {
            SceneHelper.Instance.EnableAlphaHighLight(GetHighLightModelList(made.Transform), itemInfo.ModelType);
            return;
        }
        foreach (var old in standing) Replace(old, made);
        if (doAnim) return;
        Highlight(made, itemInfo);
        made.Get<Model>()!.UpgradeItemEff(childAnim: itemInfo.ItemID != AnyItem && !inOnePiece.Contains(made.Get<Model>()!.Kind));
    }

    /// <summary>A model with all that belongs to it, as far as it is to glow.</summary>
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

    /// <summary>What is seen of a facility now.</summary>
    Model[] Standing(ItemDetails item) => item.ModelLevel == 0 ? [] :
    [
        .. Facilities(item.RegionName).Where(model => model.ModelKeyID == item.ModelKeyID
            && model.StartPosition.X == item.StartPosition[0].X && model.StartPosition.Z == item.StartPosition[0].Z),
    ];

    void Replace(Model old, SceneObject made)
    {
        if (old.Get<CableCars>() is { } cars) made.Get<CableCars>()?.TakeOver(cars);
        // Who rides on it just now stays.
        foreach (var point in old.Object.GetAllBelow<PointRecord>()) point.Transform.SetParent(EquipParent);
        foreach (var belonging in BelongingTo(old)) belonging.Object.Destroy();
        old.Object.Destroy();
    }

    IEnumerable<Model> BelongingTo(Model owner) => facilities.Where(model => model.IsAlive() && model.RelationID == owner.Key);
}
