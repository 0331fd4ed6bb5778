using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// What requests and the clock work with. All of it is touched by one thread at a time: whoever works here holds
/// <see cref="Turn"/>.
/// </summary>
sealed class World(
    ServerSettings settings,
    ExcelData tables,
    TimeProvider time,
    Random random,
    PlayerStore store,
    Action<string> log)
{
    readonly Dictionary<int, Player> players = [];

    public Lock Turn { get; } = new();

    public Action<string> Log { get; } = log;

    public ServerSettings Settings { get; } = settings;

    public ExcelData Tables { get; } = tables;

    public Economy Economy { get; } = new(tables);

    public Random Random { get; } = random;

    public PlayerStore Store { get; } = store;

    public Activities Activities => field ??= new Activities(this);

    /// <summary>Server time in whole seconds.</summary>
    public long Now => ServerTime.Stamp(time.GetUtcNow().UtcDateTime.AddHours(Settings.UtcOffset));

    /// <summary>The players in memory: those who are connected and those who left a short while ago.</summary>
    public IReadOnlyCollection<Player> Players => players.Values;

    public IEnumerable<Player> Online => players.Values.Where(player => player.IsOnline);

    public double Cost(int row) => Tables.Row("Cost", row).Number("numValue");

    /// <summary>The player of an account; a new one for an account that nobody has used.</summary>
    public Player PlayerOf(string account)
    {
        var key = PlayerStore.Hash(account);
        var id = Store.FindPlayer(key);
        if (id != null && players.TryGetValue(id.Value, out var player)) return player;
        if (id != null)
        {
            player = Store.Load(id.Value);
            player.Enter(this);
        }
        else
        {
            player = NewPlayer.Create(this, Store.NextPlayerId);
            Store.Add(player, key);
        }
        return players[player.Id] = player;
    }

    /// <summary>Gives an account the player of another record. Only the number stays.</summary>
    public void Replace(string account, string record)
    {
        var old = PlayerOf(account);
        if (old.IsOnline) throw new InvalidOperationException("The player is online.");
        var player = PlayerStore.Read(record);
        player.Id = old.Id;
        player.Enter(this);
        players[player.Id] = player;
        Save([player]);
    }

    public void Save(IEnumerable<Player> changed)
    {
        Player[] players = [.. changed];
        if (players.Length == 0) return;
        Store.Save(players);
        foreach (var player in players)
        {
            player.IsChanged = false;
            player.SavedAt = Now;
        }
    }

    /// <summary>Forgets a player who has been saved.</summary>
    public void Forget(Player player) => players.Remove(player.Id);

    /// <summary>Draws a place of a list whose numbers say how often each comes.</summary>
    public int Draw(IReadOnlyList<int> weights)
    {
        var ticket = Random.Next(weights.Sum());
        for (var place = 0; ; place++)
        {
            ticket -= weights[place];
            if (ticket < 0) return place;
        }
    }
}
