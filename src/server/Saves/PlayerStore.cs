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

    /// <summary>Schema changes; append only. A file's <c>user_version</c> is the number of steps applied to it.</summary>
    static readonly string[] Migrations =
    [
        """
        CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, account BLOB NOT NULL UNIQUE, record TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS receipts (token BLOB PRIMARY KEY) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS notes (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;
        """,
        """
        ALTER TABLE players ADD COLUMN checksum BLOB;
        ALTER TABLE players ADD COLUMN backup TEXT;
        UPDATE players SET backup = record;
        -- A record written by hand or by an older build is not damaged; it just has no checksum.
        CREATE TRIGGER drop_stale_checksum AFTER UPDATE OF record ON players
        WHEN new.record <> new.backup
        BEGIN UPDATE players SET checksum = NULL WHERE id = new.id; END;
        """,
    ];

    readonly string path;
    readonly Database database;
    readonly Dictionary<string, string> unsavedNotes = [];

    /// <exception cref="IOException">The file cannot be opened, for example because another program has locked it.</exception>
    public PlayerStore(string path, Action<string> log)
    {
        this.path = path;
        try
        {
            database = Open(path);
        }
        catch (InvalidDataException)
        {
            var aside = DamagedFileName(path);
            File.Move(path, aside);
            log($"The player database is damaged. It was moved to {aside}, and a new one was created.");
            database = Open(path);
            WasReset = true;
        }
    }

    /// <summary>Whether the file was unusable at this start and had to be replaced with an empty one.</summary>
    public bool WasReset { get; }

    public int NextPlayerId => Math.Max(FirstPlayerId, Convert.ToInt32(database.Query("SELECT max(id) + 1 FROM players") ?? 0));

    /// <summary>Accounts and receipts are secrets, so only their hashes are stored.</summary>
    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public static string Write(Player player) => JsonSerializer.Serialize(player);

    public static Player Read(ReadOnlySpan<byte> record) =>
        JsonSerializer.Deserialize<Player>(record) ?? throw new FormatException("The record contains no player.");

    public StoredPlayer? Find(string accountHash)
    {
        var row = database.QueryRow(
            "SELECT id, CAST(record AS BLOB), CAST(backup AS BLOB), checksum FROM players WHERE account = $0",
            Convert.FromHexString(accountHash));
        return row is [long id, var record, var backup, var checksum]
            ? new StoredPlayer((int)id, record as byte[] ?? [], backup as byte[], checksum as byte[])
            : null;
    }

    /// <summary>Moves the newest player to this account, unless the account already has one.</summary>
    /// <exception cref="IOException">The file cannot be written.</exception>
    public void ReassignLastPlayer(string accountHash)
    {
        if (Find(accountHash) != null) return;
        try
        {
            database.Execute(
                "UPDATE players SET account = $0 WHERE id = (SELECT max(id) FROM players)", Convert.FromHexString(accountHash));
        }
        catch (SqliteException error)
        {
            throw new IOException($"The player database {path} cannot be written. {error.Message}", error);
        }
    }

    /// <summary>Writes the players with their new receipts, and all changed notes, in one transaction.</summary>
    public void Save(IReadOnlyCollection<Player> players)
    {
        database.Write(() =>
        {
            foreach (var player in players) WriteRows(player);
            foreach (var (name, value) in unsavedNotes)
                database.Execute("INSERT OR REPLACE INTO notes (name, value) VALUES ($0, $1)", name, value);
        });
        foreach (var player in players) player.UnsavedReceipts.Clear();
        unsavedNotes.Clear();
    }

    /// <summary>Writes both copies of a damaged record to a file for manual recovery, and returns the file's path.</summary>
    public string PutAside(StoredPlayer damaged)
    {
        var aside = DamagedFileName($"{path}.player-{damaged.Id}");
        File.WriteAllBytes(aside, [.. damaged.Record, (byte)'\n', .. damaged.Backup ?? []]);
        return aside;
    }

    public bool IsReceiptUsed(string receiptHash) =>
        database.Query("SELECT 1 FROM receipts WHERE token = $0", Convert.FromHexString(receiptHash)) != null;

    /// <summary>Notes are named values that belong to no player. A missing or damaged note reads as null.</summary>
    public T? ReadNote<T>(string name) where T : class
    {
        var text = unsavedNotes.GetValueOrDefault(name)
            ?? database.Query("SELECT value FROM notes WHERE name = $0", name) as string;
        try
        {
            return text == null ? null : JsonSerializer.Deserialize<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The note is written with the next <see cref="Save"/>.</summary>
    public void WriteNote<T>(string name, T value) => unsavedNotes[name] = JsonSerializer.Serialize(value);

    public void Dispose() => database.Dispose();

    static string DamagedFileName(string path) => $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";

    /// <exception cref="InvalidDataException">The file is damaged, or not a database.</exception>
    static Database Open(string path)
    {
        Database? database = null;
        try
        {
            database = new Database(path);
            Prepare(database);
            return database;
        }
        catch (SqliteException error)
        {
            database?.Dispose();
            throw error.SqliteErrorCode is Corrupt or NotADatabase
                ? new InvalidDataException(error.Message, error)
                : new IOException($"The player database {path} cannot be opened. {error.Message}", error);
        }
    }

    static void Prepare(Database database)
    {
        if (database.Query("PRAGMA quick_check(1)") is not "ok") throw new SqliteException("The file is damaged.", Corrupt);
        database.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
        var version = Convert.ToInt32(database.Query("PRAGMA user_version"));
        if (version >= Migrations.Length) return;
        var steps = string.Join('\n', Migrations[version..]);
        database.Execute($"BEGIN IMMEDIATE; {steps} PRAGMA user_version = {Migrations.Length}; COMMIT;");
    }

    void WriteRows(Player player)
    {
        var record = Write(player);
        var checksum = StoredPlayer.ChecksumOf(Encoding.UTF8.GetBytes(record));
        database.Execute(
            """
            INSERT INTO players (id, account, record, backup, checksum) VALUES ($0, $1, $2, $2, $3)
            ON CONFLICT (account) DO UPDATE SET record = $2, backup = $2, checksum = $3
            """,
            player.Id, Convert.FromHexString(player.AccountHash), record, checksum);
        foreach (var receipt in player.UnsavedReceipts)
            database.Execute("INSERT INTO receipts (token) VALUES ($0)", Convert.FromHexString(receipt));
    }
}
