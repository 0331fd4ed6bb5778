using System.Security.Cryptography;

namespace Quarnel.Server;

/// <summary>A player's row in the database: two copies of the same JSON record, either of which may be damaged.</summary>
/// <param name="Checksum">Null if the record was written by hand or by an older build.</param>
sealed record StoredPlayer(int Id, byte[] Record, byte[]? Backup, byte[]? Checksum)
{
    public static byte[] ChecksumOf(byte[] record) => SHA256.HashData(record);

    /// <summary>Whether a copy is known to be as it was written. Two equal copies outvote a damaged checksum.</summary>
    public bool IsIntact(byte[] copy) =>
        Checksum != null && (ChecksumOf(copy).AsSpan().SequenceEqual(Checksum) || Record.AsSpan().SequenceEqual(Backup));
}
