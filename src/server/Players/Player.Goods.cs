using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The item that stands for card props; all other card items are fragments.</summary>
    public const int CardProps = 100;

    readonly List<int> gotCardItems = [];
    readonly Dictionary<int, long> changedMaterials = [];
    bool hasNewManager;

    internal long Held(int material) => Materials.GetValueOrDefault(material);

    internal void MustHave(Bundle price)
    {
        if (price.Diamonds > Diamonds) throw Refuse.DiamondShort;
        if (price.Gold > Gold) throw Refuse.GoldShort;
        if (price.Materials.Any(need => need.Count > Held(need.Id))) throw Refuse.MaterialShort;
        if (price.CardItems.Any(need => need.Count > CardItems.GetValueOrDefault(need.Id))) throw Refuse.CardShort;
    }

    internal void Take(Bundle price)
    {
        Diamonds -= price.Diamonds;
        Gold -= price.Gold;
        foreach (var (id, count) in price.Materials) ChangeMaterial(id, -count);
        foreach (var (id, count) in price.CardItems) CardItems[id] = CardItems.GetValueOrDefault(id) - count;
    }

    internal void Grant(Bundle reward)
    {
        Diamonds = Math.Min(MostGoods, Diamonds + reward.Diamonds);
        Gold = Math.Min(MostGoods, Gold + reward.Gold);
        foreach (var (id, count) in reward.Materials) ChangeMaterial(id, count);
        foreach (var (id, count) in reward.CardItems)
        {
            CardItems[id] = Math.Min(MostGoods, CardItems.GetValueOrDefault(id) + count);
            gotCardItems.Add(id);
        }
        AddEnergy(reward.Energy);
        if (reward.Manager == 0 || Managers.Contains(reward.Manager)) return;
        Managers.Add(reward.Manager);
        hasNewManager = true;
    }

    /// <summary>Drops what no answer has told of: the next answer begins with its own changes.</summary>
    internal void ForgetChanges()
    {
        changedMaterials.Clear();
        gotCardItems.Clear();
        hasNewManager = hasNewEnergy = false;
    }

    /// <summary>The managers owned, when one was got since this was last asked.</summary>
    internal GiftChanged? ManagersGot()
    {
        if (!hasNewManager) return null;
        hasNewManager = false;
        return new GiftChanged(ManagersGift());
    }

    internal ManagersGift ManagersGift() => new() { Owned = Managers };

    /// <summary>The materials that have changed since this was last asked.</summary>
    internal List<Pair> MaterialsChanged()
    {
        var changes = new List<Pair>();
        foreach (var (id, change) in changedMaterials) changes.Add(new MaterialChanged(CurrentMap, id, change, Held(id)));
        changedMaterials.Clear();
        return changes;
    }

    /// <summary>The card items got since this was last asked, or null when there are none.</summary>
    internal CardItemsChanged? CardItemsGot()
    {
        if (gotCardItems.Count == 0) return null;
        var totals = gotCardItems.Distinct().ToDictionary(id => id, id => CardItems[id]);
        gotCardItems.Clear();
        return new CardItemsChanged(totals);
    }

    void ChangeMaterial(int id, long change)
    {
        if (id == 0 || change == 0) return;
        Materials[id] = Math.Min(MostGoods, Held(id) + change);
        changedMaterials[id] = changedMaterials.GetValueOrDefault(id) + change;
    }
}
