using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Quarnel.Server;

/// <summary>
/// The file that keeps the players. A record is written whole and replaces the old one in one step, so a crash leaves
/// either the old or the new one.
/// </summary>
sealed class PlayerStore : IDisposable
{
    const int FirstPlayer = 100001;

    /// <summary>What SQLite says of a file that is damaged, or none of its own.</summary>
    const int Damaged = 11, Foreign = 26;

    SqliteConnection file;

    public PlayerStore(string path, Action<string> log)
    {
        file = Open(path);
        try
        {
            Prepare();
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Damaged or Foreign)
        {
            // Nobody can play with it, but somebody may still rescue what it holds.
            file.Dispose();
            var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(path, aside);
            log($"The file of players is damaged. It was put aside as {aside}, and a new one begins.");
            file = Open(path);
            Prepare();
        }
    }

    static SqliteConnection Open(string path)
    {
        var file = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path.Length > 0 ? path : ":memory:",
            Pooling = false,
        }.ToString());
        file.Open();
        return file;
    }

    void Prepare()
    {
        if (Ask("PRAGMA quick_check(1)") is not "ok") throw new SqliteException("The file is damaged.", Damaged);
        Run("""
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = FULL;
            CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, account BLOB NOT NULL UNIQUE, record TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS receipts (token BLOB PRIMARY KEY) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS notes (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;
            """);
    }

    public int NextPlayerId => Math.Max(FirstPlayer, Convert.ToInt32(Ask("SELECT max(id) + 1 FROM players") ?? 0));

    /// <summary>Accounts and receipts are secrets; only this is kept of them.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    public int? FindPlayer(byte[] account) =>
        Ask("SELECT id FROM players WHERE account = $0", account) is long id ? (int)id : null;

    public Player Load(int id) =>
        Read((string)Ask("SELECT record FROM players WHERE id = $0", id)!);

    public void Add(Player player, byte[] account) =>
        Run("INSERT INTO players (id, account, record) VALUES ($0, $1, $2)", player.Id, account, Write(player));

    /// <summary>Replaces the records of these players, all or none.</summary>
    public void Save(IEnumerable<Player> players)
    {
        using var step = file.BeginTransaction();
        foreach (var player in players) Run("UPDATE players SET record = $1 WHERE id = $0", player.Id, Write(player));
        step.Commit();
    }

    public bool IsReceiptUsed(byte[] token) => Ask("SELECT 1 FROM receipts WHERE token = $0", token) != null;

    /// <summary>Saves a purchase together with its receipt, so that neither can be without the other.</summary>
    public void SavePurchase(Player player, byte[] token)
    {
        using var step = file.BeginTransaction();
        Run("INSERT INTO receipts (token) VALUES ($0)", token);
        Run("UPDATE players SET record = $1 WHERE id = $0", player.Id, Write(player));
        step.Commit();
    }

    /// <summary>What belongs to no player, by name.</summary>
    public T? ReadNote<T>(string name) where T : class =>
        Ask("SELECT value FROM notes WHERE name = $0", name) is string text ? JsonSerializer.Deserialize<T>(text) : null;

    public void WriteNote<T>(string name, T value) =>
        Run("INSERT OR REPLACE INTO notes (name, value) VALUES ($0, $1)", name, JsonSerializer.Serialize(value));

    public void Dispose() => file.Dispose();

    public static string Write(Player player) => JsonSerializer.Serialize(player);

    public static Player Read(string record) =>
        JsonSerializer.Deserialize<Player>(record) ?? throw new FormatException("The record holds no player.");

    void Run(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    object? Ask(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteScalar() is { } value and not DBNull ? value : null;
    }

    SqliteCommand Command(string sql, object[] values)
    {
        var command = file.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i}", values[i]);
        return command;
    }
}
