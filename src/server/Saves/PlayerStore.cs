using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The SQLite database of players. Each record is replaced atomically, so a crash leaves either the old or the new one.
/// </summary>
sealed class PlayerStore : IDisposable
{
    const int FirstPlayerId = 100001;

    readonly string path;
    readonly DatabaseFile file;
    readonly Database database;
    readonly Dictionary<string, string> unsavedNotes = [];

    /// <exception cref="IOException">The file cannot be opened, for example because another program has locked it.</exception>
    public PlayerStore(string path, Action<string> log)
    {
        this.path = path;
        file = new DatabaseFile(path, log);
        database = file.Open();
        file.RenewCopy(database);
    }

    /// <summary>Whether the database was damaged at this start, and its players were restored.</summary>
    public bool WasRestored => file.Notice == SaveNotice.Restored;

    /// <summary>Whether the database was damaged at this start, and all of its players are lost.</summary>
    public bool WasReset => file.Notice == SaveNotice.Reset;

    public int NextPlayerId => Math.Max(FirstPlayerId, Convert.ToInt32(database.Query("SELECT max(id) + 1 FROM players") ?? 0));

    /// <summary>Accounts and receipts are secrets, so only their hashes are stored.</summary>
    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public static string Write(Player player) => JsonSerializer.Serialize(player);

    /// <summary>
    /// Reads a record. If the clock has been set back since the player was last online, the record's times are moved back too.
    /// Otherwise its waits would become longer than they can be.
    /// </summary>
    public static Player Read(ReadOnlySpan<byte> record, long now)
    {
        var player = Deserialize(record, options: null);
        return player.SeenAt <= now ? player : Deserialize(record, StoredTimes.MovedBy(now - player.SeenAt));
    }

    public StoredPlayer? Find(string accountHash) => StoredPlayer.Of(database.QueryRow(
        $"SELECT {StoredPlayer.Columns} FROM players WHERE account = $0", Convert.FromHexString(accountHash)));

    /// <summary>The account hashes of all players who have ever opened an activity's map.</summary>
    public List<string> FindActivityPlayers() =>
    [
        .. database.QueryRows($"""SELECT account FROM players WHERE record GLOB '*"{nameof(Venue.Activity)}":[1-9]*'""")
            .Select(row => Convert.ToHexString((byte[])row[0]!)),
    ];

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

    /// <summary>Renews the database's copy. Call it after the last save.</summary>
    public void RenewCopy() => file.RenewCopy(database);

    /// <summary>Writes both copies of a damaged record to a file for manual recovery, and returns the file's path.</summary>
    public string PutAside(StoredPlayer damaged)
    {
        var aside = DatabaseFile.DamagedName($"{path}.player-{damaged.Id}");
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

    static Player Deserialize(ReadOnlySpan<byte> record, JsonSerializerOptions? options) =>
        JsonSerializer.Deserialize<Player>(record, options) ?? throw new FormatException("The record contains no player.");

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
