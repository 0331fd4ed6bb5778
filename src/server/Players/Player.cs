using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// A player's whole state. Public properties are saved; all other members are in-memory only. Each feature folder adds its own
/// members in a <c>Player.*.cs</c> file.
/// </summary>
sealed partial class Player : IPerks
{
    public const long MaxGoods = 2_000_000_000;

    public required int Id { get; set; }

    public string Name { get; set; } = "0";
    public int Gender { get; set; }
    public int Head { get; set; }
    public bool HasRole { get; set; }

    public long Diamonds { get; set; }
    public long Gold { get; set; }

    /// <summary>In the order in which they were unlocked.</summary>
    public List<Venue> Venues { get; set; } = [];

    public int CurrentMap { get; set; } = 1;

    /// <summary>The chapter of the tutorial; 13 ends it.</summary>
    public int SavePoint { get; set; }

    public GameClock Clock { get; set; } = new();
    public SortedDictionary<int, long> Materials { get; set; } = [];
    public SortedDictionary<int, long> CardItems { get; set; } = [];
    public List<CardRecord> Cards { get; set; } = [];
    public List<int> Recipes { get; set; } = [];
    public List<int> Managers { get; set; } = [];
    public long PassExperience { get; set; }
    public List<int> PassLevels { get; set; } = [];

    internal ServerState Server { get; private set; } = null!;

    internal Connection? Connection { get; set; }

    internal bool IsOnline => Connection != null;

    internal Venue Venue => Venues.Find(venue => venue.Id == CurrentMap)!;

    internal int PassLevel => Server.Economy.PassLevel(PassExperience);

    /// <summary>
    /// Call after loading. Links the player to the server and reconciles it with the tables, which may have changed.
    /// </summary>
    internal void Attach(ServerState server)
    {
        Server = server;
        foreach (var venue in Venues) venue.Attach(this);
        // Drawing an order can look at the other maps, so all of them must be attached first.
        foreach (var venue in Venues) venue.FillOrders();
        RefundStakes();
    }

    /// <summary>Sends messages that are not a reply, in one write.</summary>
    internal void Send(params IEnumerable<Message> messages) =>
        Connection?.Send(messages.Select(message => message.ToFields(activity: Venue.IsActivity)));

    /// <summary>Sends a deferred reply to a request.</summary>
    internal void SendAnswer(string request, Message message) => Connection?.Send([message.ToFields(request)]);

    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => CardEffects;
    IEnumerable<int> IPerks.ClaimedPassLevels => PassLevels;
    bool IPerks.HasManager(GeneralManager manager) => Managers.Contains((int)manager);
    bool IPerks.HasRecipe(int recipe) => Recipes.Contains(recipe);
}
