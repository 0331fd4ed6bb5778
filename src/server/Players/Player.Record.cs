/*
 * Assembles the player's full state for the client and caches the effects of the cards.
 * LoginMessages puts the result of Record first, followed by the messages about the current map.
 * LogIn calls BookTimeAway before that, so the balances sent already include the time away.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>
    /// Null means that the effects must be computed again. As a private field it is not saved, so a
    /// loaded player starts with null.
    /// </summary>
    Dictionary<int, double>? cardEffects;

    public int SignInDays { get; set; }

    /// <summary>When the drinks machines can be emptied next; 0 when the player has none.</summary>
    [StoredTime] public long DrinksMachineAt { get; set; }

    /// <summary>The activity whose map the player has opened.</summary>
    public int OpenActivity { get; set; }

    /// <summary>Ids of the purchased RechargeGoogle rows.</summary>
    public List<int> Purchases { get; set; } = [];

    /// <summary>
    /// Sent to the client as FinishedGroups, while Achievements is sent as Claimed.
    /// </summary>
    public List<int> AchievementGroups { get; set; } = [];
    public List<int> Achievements { get; set; } = [];
    public SortedDictionary<int, DispatchRecord> Dispatches { get; set; } = [];

    internal IReadOnlyDictionary<int, double> CardEffects => cardEffects ??=
        Server.Economy.CardEffects(Cards.Select(card => new CardState(card.Id, card.Level, card.Stage)));

    /// <summary>
    /// Call after any change to the id, level or stage of a card, or to the list; otherwise
    /// CardEffects keeps returning the old result.
    /// </summary>
    internal void CardsChanged() => cardEffects = null;

    internal PurchasesGift PurchasesGift() => new() { Bought = Purchases };

    /// <summary>
    /// GameMinute is the stored minute without the time elapsed since SetAt. That is right at login
    /// because Arrive has just set SetAt to now. OfType drops gifts that are null.
    /// </summary>
    LoginReply Record() => new(
        PlayerId: Id,
        Name: Name,
        Gender: Gender,
        Now: Server.Now,
        CurrentMap: CurrentMap,
        Diamonds: Diamonds,
        Gold: Gold,
        PlayerValues: new Dictionary<int, long>
        {
            [PlayerValue.Head] = Head,
            [PlayerValue.SavePoint] = SavePoint,
            [PlayerValue.SignInDays] = SignInDays,
            [PlayerValue.DrinksMachine] = DrinksMachineAt,
            [PlayerValue.Activity] = OpenActivity,
            [PlayerValue.NewcomerGift] = GiftEnd,
            [PlayerValue.TutorialRewards] = TutorialRewardsChanged().Value,
        },
        GameMinute: Clock.Minute,
        PassLevel: PassLevel,
        PassExperience: PassExperience,
        Maps: Venues.ToDictionary(venue => venue.Id, venue => venue.Record()),
        Materials: Materials,
        Day: DayRecord(),
        Gifts: [.. new GiftRecord?[] { DailyGift(), ManagersGift(), PurchasesGift(), BoxesOpened() }.OfType<GiftRecord>()],
        Achievements: new AchievementsRecord
        {
            FinishedGroups = AchievementGroups,
            Claimed = Achievements,
            Maps = Venues.ToDictionary(venue => venue.Id, venue => new CountersRecord { Values = venue.Counters }),
        },
        Mails: Mails,
        HasRole: HasRole,
        CardItems: CardItems,
        Cards: Cards,
        Unused21: 0,
        CardEffects: CardEffects,
        Unused23: 0,
        Unused24: 0,
        Recipes: new RecipesRecord { Owned = Recipes },
        Dispatches: Dispatches,
        Malls: [.. Venues.Select(venue => venue.Mall)],
        PassLevels: PassLevelRecords());
}
