using System.Text;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The state shared by request handlers and per-second methods. Access it only while holding <see cref="SyncRoot"/>.
/// </summary>
sealed class ServerState(
    ServerSettings settings,
    ExcelData tables,
    TimeProvider time,
    Random random,
    PlayerStore store,
    Action<string> log)
{
    /// <summary>By account hash.</summary>
    readonly Dictionary<string, Player> players = [];

    readonly ForwardClock clock = new();

    public Lock SyncRoot { get; } = new();

    public Action<string> Log { get; } = log;

    public ServerSettings Settings { get; } = settings;

    public ExcelData Tables { get; private set; } = tables;

    public Economy Economy { get; private set; } = new(tables);

    public Random Random { get; } = random;

    public PlayerStore Store { get; } = store;

    public PlayerSaver Saver => field ??= new PlayerSaver(this);

    public Activities Activities => field ??= new Activities(this);

    /// <summary>Server time in whole seconds. It never goes back.</summary>
    public long Now => ServerTime.Stamp(clock.Follow(time.GetUtcNow().UtcDateTime).AddHours(Settings.UtcOffset));

    /// <summary>The loaded players: those who are connected, left recently or take part in an activity.</summary>
    public IReadOnlyCollection<Player> Players => players.Values;

    public IEnumerable<Player> Online => players.Values.Where(player => player.IsOnline);

    /// <summary>Replaces the tables. No player may be loaded yet, because players cache results computed from them.</summary>
    public void UseTables(ExcelData tables)
    {
        Tables = tables;
        Economy = new Economy(tables);
    }

    public double Cost(int row) => Tables.Row("Cost", row).Number("numValue");

    /// <summary>Returns the account's player, loading or creating it if necessary.</summary>
    public Player GetPlayer(string account)
    {
        var hash = PlayerStore.Hash(account);
        return players.TryGetValue(hash, out var loaded) ? loaded : Load(hash);
    }

    /// <summary>Loads all players who have opened an activity's map. One whose record cannot be read is left out.</summary>
    public void LoadActivityPlayers()
    {
        foreach (var hash in Store.FindActivityPlayers().Where(hash => !players.ContainsKey(hash)))
        {
            try
            {
                Load(hash).CompleteDeparture();
            }
            catch (Exception error)
            {
                Log($"A player was not loaded for the ranking. {error}");
            }
        }
    }

    /// <summary>Replaces the account's player with the given record, keeping the player id.</summary>
    public void Replace(string account, string record)
    {
        var old = GetPlayer(account);
        if (old.IsOnline) throw new InvalidOperationException("The player is online.");
        var player = PlayerStore.Read(Encoding.UTF8.GetBytes(record), Now);
        player.Id = old.Id;
        player.AccountHash = old.AccountHash;
        player.Attach(this);
        players[player.AccountHash] = player;
        Saver.TrySave(player);
    }

    /// <summary>Removes a saved player from memory.</summary>
    public void Unload(Player player) => players.Remove(player.AccountHash);

    Player Load(string hash)
    {
        var player = players[hash] = new PlayerLoader(this).Load(hash);
        if (player.IsChanged) Saver.TrySave(player);
        return player;
    }

    /// <summary>Returns a random index, with probability proportional to its weight.</summary>
    public int DrawWeighted(IReadOnlyList<int> weights)
    {
        var ticket = Random.Next(weights.Sum());
        for (var index = 0; ; index++)
        {
            ticket -= weights[index];
            if (ticket < 0) return index;
        }
    }
}
