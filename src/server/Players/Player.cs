using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// A player and everything that belongs to them. Public properties are saved, everything else lives in memory only. The other
/// files of this class hold what belongs to one part of the game.
/// </summary>
sealed partial class Player : IPerks
{
    public const long MostGoods = 2_000_000_000;

    public required int Id { get; set; }

    public string Name { get; set; } = "0";
    public int Gender { get; set; }
    public int Head { get; set; }
    public bool HasRole { get; set; }

    public long Diamonds { get; set; }
    public long Gold { get; set; }

    /// <summary>In the order in which the player got them.</summary>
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

    internal World World { get; private set; } = null!;

    internal Connection? Connection { get; set; }

    internal bool IsOnline => Connection != null;

    internal Venue Venue => Venues.Find(venue => venue.Id == CurrentMap)!;

    internal int PassLevel => World.Economy.PassLevel(PassExperience);

    /// <summary>Gives the record its place in the world and makes it fit the tables, which may have changed.</summary>
    internal void Enter(World world)
    {
        World = world;
        foreach (var venue in Venues) venue.Enter(this);
        ReturnStakes();
    }

    /// <summary>Sends messages together that answer no request.</summary>
    internal void Send(params IEnumerable<Message> messages) =>
        Connection?.Send(messages.Select(message => message.ToFields(activity: Venue.IsActivity)));

    /// <summary>Sends an answer that had to wait.</summary>
    internal void SendAnswer(string request, Message message) => Connection?.Send([message.ToFields(request)]);

    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => CardEffects;
    IEnumerable<int> IPerks.ClaimedPassLevels => PassLevels;
    bool IPerks.HasManager(GeneralManager manager) => Managers.Contains((int)manager);
}
