using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quarnel.Server;

/// <summary>A SQLite connection. Statements name their values $0, $1 and so on.</summary>
sealed class Database : IDisposable
{
    /// <summary>How long a statement outside <see cref="Write"/> waits for another program's lock.</summary>
    const int LockTimeoutSeconds = 2;

    readonly SqliteConnection connection;

    /// <param name="path">Empty for an in-memory database.</param>
    public Database(string path)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path.Length > 0 ? path : ":memory:",
            Pooling = false,
            DefaultTimeout = LockTimeoutSeconds,
        }.ToString());
        connection.Open();
    }

    /// <summary>Runs statements in one transaction. Fails at once if another program holds the write lock.</summary>
    public void Write(Action statements)
    {
        // SqliteCommand waits at least a second for a lock, which would stall every player.
        SqliteException.ThrowExceptionForRC(raw.sqlite3_exec(connection.Handle, "BEGIN IMMEDIATE"), connection.Handle);
        try
        {
            statements();
            Execute("COMMIT");
        }
        catch
        {
            // The result is ignored: after some errors SQLite has already rolled back.
            raw.sqlite3_exec(connection.Handle, "ROLLBACK");
            throw;
        }
    }

    public void Execute(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    /// <summary>The first column of the first row, or null.</summary>
    public object? Query(string sql, params object[] values) => QueryRow(sql, values)?[0];

    /// <summary>The columns of the first row, or null if there is no row.</summary>
    public object?[]? QueryRow(string sql, params object[] values) => QueryRows(sql, values).FirstOrDefault();

    /// <summary>The columns of each row, read one row at a time.</summary>
    public IEnumerable<object?[]> QueryRows(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        using var row = command.ExecuteReader();
        while (row.Read())
            yield return [.. Enumerable.Range(0, row.FieldCount).Select(i => row.IsDBNull(i) ? null : row.GetValue(i))];
    }

    public void Dispose() => connection.Dispose();

    SqliteCommand Command(string sql, object[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i}", values[i]);
        return command;
    }
}
