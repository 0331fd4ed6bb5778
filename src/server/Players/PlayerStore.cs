/*
 * Keeps each player as JSON text in an SQLite database, along with hashes of used receipts and
 * named notes. The constructor opens and checks the file, and replaces a damaged one with an empty
 * database. At login time an account hash leads through FindPlayer to an id and through Load to
 * the record; a new player takes NextPlayerId and is stored with Add. Statements run through
 * Execute or Query on one shared connection without locking, so calls must come one at a time.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Quarnel.Server;

/// <summary>
/// The SQLite database of players. Each record is replaced atomically, so a crash leaves either the old or the new one.
/// </summary>
sealed class PlayerStore : IDisposable
{
    const int FirstPlayerId = 100001;

    /// <summary>SQLite result codes.</summary>
    const int Corrupt = 11, NotADatabase = 26;

    SqliteConnection database;

    public PlayerStore(string path, Action<string> log)
    {
        database = Open(path);
        // SQLite reads the file only when the first statement runs, so damage shows up in Prepare
        // rather than in Open.
        try
        {
            Prepare();
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Corrupt or NotADatabase)
        {
            // Keep the unusable file for manual recovery.
            database.Dispose();
            var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(path, aside);
            log($"The player database is damaged. It was moved to {aside}, and a new one was created.");
            database = Open(path);
            Prepare();
        }
    }

    static SqliteConnection Open(string path)
    {
        // Without pooling, Dispose really closes the file. A pooled connection could keep it open
        // and make the move of a damaged file fail.
        var database = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path.Length > 0 ? path : ":memory:",
            Pooling = false,
        }.ToString());
        database.Open();
        return database;
    }

    void Prepare()
    {
        // The check reports damage as text, so it is thrown as Corrupt to reach the constructor's
        // catch. It runs before the statements that write.
        if (Query("PRAGMA quick_check(1)") is not "ok") throw new SqliteException("The file is damaged.", Corrupt);
        Execute("""
            PRAGMA journal_mode = WAL;
            PRAGMA synchronous = FULL;
            CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, account BLOB NOT NULL UNIQUE, record TEXT NOT NULL);
            CREATE TABLE IF NOT EXISTS receipts (token BLOB PRIMARY KEY) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS notes (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;
            """);
    }

    /// <summary>
    /// An empty table yields null, then 0, so the first id is 100001; after 100005 comes 100006.
    /// The id is not reserved until Add stores it.
    /// </summary>
    public int NextPlayerId => Math.Max(FirstPlayerId, Convert.ToInt32(Query("SELECT max(id) + 1 FROM players") ?? 0));

    /// <summary>Accounts and receipts are secrets, so only their hashes are stored.</summary>
    public static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));

    /// <summary>
    /// SQLite integers arrive as long, so a test for int would never match.
    /// </summary>
    public int? FindPlayer(byte[] account) =>
        Query("SELECT id FROM players WHERE account = $0", account) is long id ? (int)id : null;

    /// <summary>
    /// Expects an existing id. The link to the server is not saved, so Attach must follow.
    /// </summary>
    public Player Load(int id) =>
        Read((string)Query("SELECT record FROM players WHERE id = $0", id)!);

    public void Add(Player player, byte[] account) =>
        Execute("INSERT INTO players (id, account, record) VALUES ($0, $1, $2)", player.Id, account, Write(player));

    /// <summary>Replaces the records of these players in one transaction.</summary>
    public void Save(IEnumerable<Player> players)
    {
        // If a statement or Write throws, the transaction is disposed without a commit and every
        // record stays as it was.
        using var transaction = database.BeginTransaction();
        foreach (var player in players) Execute("UPDATE players SET record = $1 WHERE id = $0", player.Id, Write(player));
        transaction.Commit();
    }

    public bool IsReceiptUsed(byte[] token) => Query("SELECT 1 FROM receipts WHERE token = $0", token) != null;

    /// <summary>Saves a purchase and its receipt in one transaction.</summary>
    public void SavePurchase(Player player, byte[] token)
    {
        using var transaction = database.BeginTransaction();
        // A token that is already stored violates the primary key and throws, so the player's
        // record is not updated either.
        Execute("INSERT INTO receipts (token) VALUES ($0)", token);
        Execute("UPDATE players SET record = $1 WHERE id = $0", player.Id, Write(player));
        transaction.Commit();
    }

    /// <summary>Notes are named values that belong to no player.</summary>
    public T? ReadNote<T>(string name) where T : class =>
        Query("SELECT value FROM notes WHERE name = $0", name) is string text ? JsonSerializer.Deserialize<T>(text) : null;

    public void WriteNote<T>(string name, T value) =>
        Execute("INSERT OR REPLACE INTO notes (name, value) VALUES ($0, $1)", name, JsonSerializer.Serialize(value));

    public void Dispose() => database.Dispose();

    public static string Write(Player player) => JsonSerializer.Serialize(player);

    /// <summary>
    /// Deserialize returns null only for the JSON text null; malformed text throws a JsonException
    /// instead.
    /// </summary>
    public static Player Read(string record) =>
        JsonSerializer.Deserialize<Player>(record) ?? throw new FormatException("The record contains no player.");

    void Execute(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// Returns the first column of the first row, or null both for no row and for an SQL NULL.
    /// </summary>
    object? Query(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteScalar() is { } value and not DBNull ? value : null;
    }

    SqliteCommand Command(string sql, object[] values)
    {
        // CreateCommand also assigns the connection's open transaction, which Save and
        // SavePurchase rely on.
        var command = database.CreateCommand();
        command.CommandText = sql;
        // Values bind by name, the first as $0, so the SQL may use them in any order, as the
        // updates do with $1 before $0.
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i}", values[i]);
        return command;
    }
}
