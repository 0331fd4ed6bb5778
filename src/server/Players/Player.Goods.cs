/*
 * Pays prices and hands out rewards from the player's goods, and notes the changes for messages to
 * the client. RequireGoods throws before anything is changed, so callers run it ahead of Deduct,
 * which does no checks itself. The notes are in-memory fields; MaterialsChanged, CardItemsGained
 * and ManagersGained each turn their own into a message and empty it. The cash of a bundle is not
 * touched here.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The item id of card props; all other card items are fragments.</summary>
    public const int CardProps = 100;

    readonly List<int> gainedCardItems = [];
    readonly Dictionary<int, long> changedMaterials = [];
    bool hasNewManager;

    internal long Held(int material) => Materials.GetValueOrDefault(material);

    internal void RequireGoods(Bundle price)
    {
        if (price.Diamonds > Diamonds) throw Refuse.DiamondShort;
        if (price.Gold > Gold) throw Refuse.GoldShort;
        if (price.Materials.Any(need => need.Count > Held(need.Id))) throw Refuse.MaterialShort;
        if (price.CardItems.Any(need => need.Count > CardItems.GetValueOrDefault(need.Id))) throw Refuse.CardShort;
    }

    internal void Deduct(Bundle price)
    {
        Diamonds -= price.Diamonds;
        Gold -= price.Gold;
        // Spent materials are reported like gained ones, with a negative change. Spent card items
        // are not noted.
        foreach (var (id, count) in price.Materials) ChangeMaterial(id, -count);
        foreach (var (id, count) in price.CardItems) CardItems[id] = CardItems.GetValueOrDefault(id) - count;
    }

    internal void Grant(Bundle reward)
    {
        Diamonds = Math.Min(MaxGoods, Diamonds + reward.Diamonds);
        Gold = Math.Min(MaxGoods, Gold + reward.Gold);
        foreach (var (id, count) in reward.Materials) ChangeMaterial(id, count);
        foreach (var (id, count) in reward.CardItems)
        {
            CardItems[id] = Math.Min(MaxGoods, CardItems.GetValueOrDefault(id) + count);
            gainedCardItems.Add(id);
        }
        AddEnergy(reward.Energy);
        // Code added below this line would be skipped for a reward without a new manager.
        if (reward.Manager == 0 || Managers.Contains(reward.Manager)) return;
        Managers.Add(reward.Manager);
        hasNewManager = true;
    }

    /// <summary>Clears unreported changes, so that the next reply contains only its own.</summary>
    internal void ClearChanges()
    {
        changedMaterials.Clear();
        gainedCardItems.Clear();
        hasNewManager = hasNewEnergy = false;
    }

    /// <summary>The owned managers, or null if none was added since the previous call.</summary>
    internal GiftChanged? ManagersGained()
    {
        if (!hasNewManager) return null;
        hasNewManager = false;
        return new GiftChanged(ManagersGift());
    }

    internal ManagersGift ManagersGift() => new() { Owned = Managers };

    /// <summary>The material changes since the previous call.</summary>
    internal List<Pair> MaterialsChanged()
    {
        var changes = new List<Pair>();
        foreach (var (id, change) in changedMaterials) changes.Add(new MaterialChanged(CurrentMap, id, change, Held(id)));
        changedMaterials.Clear();
        return changes;
    }

    /// <summary>Totals of the card items gained since the previous call, or null if there are none.</summary>
    internal CardItemsChanged? CardItemsGained()
    {
        if (gainedCardItems.Count == 0) return null;
        // An item granted twice is listed twice, and ToDictionary throws on a repeated key. The
        // values are the totals now held, not the gains.
        var totals = gainedCardItems.Distinct().ToDictionary(id => id, id => CardItems[id]);
        gainedCardItems.Clear();
        return new CardItemsChanged(totals);
    }

    void ChangeMaterial(int id, long change)
    {
        // Id 0 or a zero change creates neither an entry in Materials nor a message.
        if (id == 0 || change == 0) return;
        Materials[id] = Math.Min(MaxGoods, Held(id) + change);
        // Changes add up until they are reported: +5 and then -2 give one message with a change of
        // 3.
        changedMaterials[id] = changedMaterials.GetValueOrDefault(id) + change;
    }
}
