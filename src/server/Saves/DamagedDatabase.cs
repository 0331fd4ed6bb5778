using Microsoft.Data.Sqlite;

namespace Quarnel.Server;

/// <summary>Reads what is left in a damaged player database.</summary>
static class DamagedDatabase
{
    /// <summary>Copies the players that have a readable record, the receipts and the notes. They replace older ones.</summary>
    public static void CopyReadableRows(string path, Database target)
    {
        using var damaged = new Database(path);

        // The index of the accounts may be the damaged part.
        foreach (var id in ReadableValues(damaged, "SELECT id FROM players NOT INDEXED"))
            if (Read(damaged, (long)id) is { } player) Write(player, target);
        foreach (var receipt in ReadableValues(damaged, "SELECT token FROM receipts"))
            target.Execute("INSERT OR IGNORE INTO receipts (token) VALUES ($0)", receipt);
        foreach (var name in ReadableValues(damaged, "SELECT name FROM notes"))
            foreach (var value in ReadableValues(damaged, "SELECT value FROM notes WHERE name = $0", name))
                target.Execute("INSERT OR REPLACE INTO notes (name, value) VALUES ($0, $1)", name, value);
    }

    /// <summary>Reads every column on its own, because a damaged page can make the columns after it unreadable.</summary>
    static (StoredPlayer Player, byte[] Account)? Read(Database damaged, long id)
    {
        var player = new StoredPlayer((int)id, Column("record") ?? [], Column("backup"), Column("checksum"));
        return player.ReadableRecord != null && Column("account") is { } account ? (player, account) : null;

        byte[]? Column(string name) =>
            ReadableValues(damaged, $"SELECT CAST({name} AS BLOB) FROM players WHERE id = $0", id).FirstOrDefault() as byte[];
    }

    static void Write((StoredPlayer Player, byte[] Account) row, Database target) => target.Execute(
        """
        INSERT INTO players (id, account, record, backup, checksum) VALUES ($0, $1, CAST($2 AS TEXT), CAST($2 AS TEXT), $3)
        ON CONFLICT DO UPDATE SET record = excluded.record, backup = excluded.backup, checksum = excluded.checksum
        """,
        row.Player.Id, row.Account, row.Player.ReadableRecord!, StoredPlayer.ChecksumOf(row.Player.ReadableRecord!));

    /// <summary>The first column of the rows before the first damaged one.</summary>
    static List<object> ReadableValues(Database damaged, string sql, params object[] arguments)
    {
        var values = new List<object>();
        try
        {
            foreach (var row in damaged.QueryRows(sql, arguments))
                if (row[0] is { } value) values.Add(value);
        }
        catch (SqliteException)
        {
            // The values that have been read are all that can be saved.
        }
        return values;
    }
}
