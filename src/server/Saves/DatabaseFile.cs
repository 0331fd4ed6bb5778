using Microsoft.Data.Sqlite;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The file of the player database. A checked copy lies beside it, from which a damaged or lost database is restored.
/// </summary>
/// <param name="path">Empty for an in-memory database.</param>
sealed class DatabaseFile(string path, Action<string> log)
{
    /// <summary>SQLite result codes.</summary>
    const int GeneralError = 1, Corrupt = 11, NotADatabase = 26;

    /// <summary>Extended result codes: a disk error, and a file that ends within a page.</summary>
    const int ReadError = 266, ShortRead = 522;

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

    readonly string copyPath = $"{path}.copy", restoredPath = $"{path}.restored";

    /// <summary>What the players must be told: that they were restored or lost. Null if the database was intact.</summary>
    public string? Notice { get; private set; }

    /// <summary>The name under which a damaged file is kept for manual recovery.</summary>
    public static string DamagedName(string path) => $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";

    /// <summary>Opens the database, and restores it first if it is damaged or has lost its players.</summary>
    /// <exception cref="IOException">The file cannot be opened, for example because another program has locked it.</exception>
    public Database Open()
    {
        try
        {
            if (!File.Exists(path) && IsRestorationComplete()) return TakeRestored();
            var database = OpenIntact(path);
            if (database != null && (HasPlayers(database) || !File.Exists(copyPath))) return database;
            database?.Dispose();
            return Restore();
        }
        catch (SqliteException error)
        {
            throw new IOException($"The player database {path} cannot be opened. {error.Message}", error);
        }
    }

    /// <summary>
    /// The players are written in one transaction, so an interrupted restoration leaves a database without players.
    /// </summary>
    bool IsRestorationComplete()
    {
        if (!File.Exists(restoredPath)) return false;
        using var restored = OpenIntact(restoredPath);
        return restored != null && HasPlayers(restored);
    }

    /// <summary>Replaces the closed database by one with the players that are still readable in it or in the copy.</summary>
    Database Restore()
    {
        Delete(restoredPath);
        using (var restored = new Database(restoredPath))
        {
            Upgrade(restored);
            restored.Write(() =>
            {
                if (File.Exists(copyPath)) DamagedDatabase.CopyReadableRows(copyPath, restored);
                DamagedDatabase.CopyReadableRows(path, restored);
            });
        }
        return TakeRestored();
    }

    /// <summary>
    /// Puts the complete restored database in place of the damaged one. If the process ends between the moves, the damaged one is
    /// gone, and the next start continues here.
    /// </summary>
    Database TakeRestored()
    {
        var aside = DamagedName(path);
        // A log left beside the restored database would be applied to it.
        foreach (var suffix in new[] { "", "-wal" })
            if (File.Exists(path + suffix)) File.Move(path + suffix, aside + suffix);
        File.Move(restoredPath, path);
        var database = new Database(path);
        Upgrade(database);
        Notice = HasPlayers(database) ? SaveNotice.Restored : SaveNotice.Reset;
        var outcome = Notice == SaveNotice.Restored ? "Its players were restored" : "No player could be restored";
        log($"The player database was damaged and is kept as {aside}. {outcome}.");
        return database;
    }

    /// <summary>Replaces the copy, unless the database is damaged or has no players.</summary>
    public void RenewCopy(Database database)
    {
        if (path == "" || !HasPlayers(database)) return;
        var next = $"{copyPath}.new";
        try
        {
            Delete(next);
            database.Execute("VACUUM INTO $0", next);
            using (var file = File.OpenWrite(next)) file.Flush(flushToDisk: true);
            if (OpenIntact(next) is not { } written) return;
            written.Dispose();
            File.Move(next, copyPath, overwrite: true);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"The copy of the player database was not renewed. {error.Message}");
        }
        finally
        {
            // On a full disk, an incomplete copy would take the space that the next save needs.
            Delete(next);
        }
    }

    /// <summary>Deletes what an earlier attempt has left of a database, with the files that SQLite keeps beside it.</summary>
    static void Delete(string path)
    {
        try
        {
            foreach (var suffix in new[] { "", "-wal", "-shm", "-journal" }) File.Delete(path + suffix);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next attempt fails with an error of its own.
        }
    }

    /// <summary>Returns null if the file is damaged, or if a player has no readable record.</summary>
    static Database? OpenIntact(string path)
    {
        var database = new Database(path);
        try
        {
            // Unlike the quick check, this one compares the indexes with their tables.
            if (database.Query("PRAGMA integrity_check(1)") is "ok")
            {
                Upgrade(database);
                if (AreRowsReadable(database)) return database;
            }
        }
        catch (SqliteException error) when (IsDamage(error))
        {
        }
        catch
        {
            database.Dispose();
            throw;
        }
        database.Dispose();
        return null;
    }

    static bool AreRowsReadable(Database database)
    {
        try
        {
            database.Query("SELECT token FROM receipts");
            database.Query("SELECT name, value FROM notes");
            return database.QueryRows($"SELECT {StoredPlayer.Columns} FROM players")
                .All(row => StoredPlayer.Of(row)?.ReadableRecord != null);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == GeneralError)
        {
            // The schema is stored as text. If that is damaged, a table or a column is missing.
            return false;
        }
    }

    static void Upgrade(Database database)
    {
        database.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
        var version = Convert.ToInt32(database.Query("PRAGMA user_version"));
        if (version >= Migrations.Length) return;
        var steps = string.Join('\n', Migrations[version..]);
        database.Execute($"BEGIN IMMEDIATE; {steps} PRAGMA user_version = {Migrations.Length}; COMMIT;");
    }

    static bool IsDamage(SqliteException error) =>
        error.SqliteErrorCode is Corrupt or NotADatabase || error.SqliteExtendedErrorCode is ReadError or ShortRead;

    static bool HasPlayers(Database database) => database.Query("SELECT 1 FROM players") != null;
}
