using System.Security.Cryptography;
using System.Text.Json;

namespace Quarnel.Server;

/// <summary>A player's row in the database: two copies of the same JSON record, either of which may be damaged.</summary>
/// <param name="Checksum">Null if the record was written by hand or by an older build.</param>
sealed record StoredPlayer(int Id, byte[] Record, byte[]? Backup, byte[]? Checksum)
{
    /// <summary>The columns of a query whose rows <see cref="Of"/> reads.</summary>
    public const string Columns = "id, CAST(record AS BLOB), CAST(backup AS BLOB), checksum";

    /// <summary>The first copy that is readable, or null.</summary>
    public byte[]? ReadableRecord => IsReadable(Record) ? Record : Backup != null && IsReadable(Backup) ? Backup : null;

    /// <summary>Returns null if the row has no id, which happens in a damaged database.</summary>
    public static StoredPlayer? Of(object?[]? row) => row is [long id, var record, var backup, var checksum]
        ? new((int)id, record as byte[] ?? [], backup as byte[], checksum as byte[])
        : null;

    public static byte[] ChecksumOf(byte[] record) => SHA256.HashData(record);

    /// <summary>Whether a copy is known to be as it was written. Two equal copies outvote a damaged checksum.</summary>
    public bool IsIntact(byte[] copy) =>
        Checksum != null && (ChecksumOf(copy).AsSpan().SequenceEqual(Checksum) || Record.AsSpan().SequenceEqual(Backup));

    bool IsReadable(byte[] copy) => Checksum != null ? IsIntact(copy) : IsJson(copy);

    static bool IsJson(byte[] text)
    {
        try
        {
            using var document = JsonDocument.Parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
