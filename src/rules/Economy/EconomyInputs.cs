namespace Quarnel.Rules;

/// <summary>A facility of an area: its line (row id of <c>SceneAreaItem</c>) and level, 0 = not bought.</summary>
public readonly record struct Facility(int Item, int Level);

/// <summary>The part of an owned area's state that the economy needs. Implemented by both client and server records.</summary>
public interface IArea
{
    int AreaId { get; }

    /// <summary>False during construction.</summary>
    bool IsBuilt { get; }

    IEnumerable<Facility> Facilities { get; }

    /// <summary>The <c>StaffList</c> row ids of the staff employed here.</summary>
    IReadOnlyCollection<int> Staff { get; }
}

/// <summary>The player's bonuses that apply on every map.</summary>
public interface IPerks
{
    /// <summary>The values of the card effects by row id of <c>SceneEffect</c>; see <see cref="Economy.CardEffects"/>.</summary>
    IEnumerable<KeyValuePair<int, double>> CardEffects { get; }

    IEnumerable<int> ClaimedPassLevels { get; }

    bool HasManager(GeneralManager manager);

    /// <param name="recipe">A row id of <c>SceneProductRecipe</c>.</param>
    bool HasRecipe(int recipe);
}

public enum GeneralManager { Construction = 1, Advertising = 2, Offline = 3 }

/// <summary>What a staff member's trait improves; the numbers are those of <c>StaffAttributes.type</c>.</summary>
public enum StaffTrait
{
    Earnings = 1, Tips, ActionTime, UpgradePrice, DancerDiamond, DailyIncome, BuildingTime, OfflineTime, SponsorReward,
}

/// <summary>What a card effect improves; the numbers are those of <c>SceneEffect.param</c>.</summary>
public enum CardBonus { Earnings = 1, UpgradePrice = 2, Diamonds = 4, BuildPrice = 9 }

/// <summary>The unit of a card effect's values; the first number of <c>SceneEffect.param</c>.</summary>
public enum CardEffectUnit { Amount = 1, Percent, HundredthsOfPercent }

/// <summary>An activated card with its level and stage.</summary>
public readonly record struct CardState(int Card, int Level, int Stage);

/// <summary>The active temporary multipliers of online income.</summary>
public readonly record struct Boosts(bool DoubleBuff = false, int PromotionAds = 0, bool DoubleProduction = false);
