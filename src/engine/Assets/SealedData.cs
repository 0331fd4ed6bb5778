using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <summary>Data followed by their checksum, which reveals a damaged file.</summary>
static class SealedData
{
    public static void Write(MemoryStream data, Stream target)
    {
        Span<byte> checksum = stackalloc byte[sizeof(uint)];
        BinaryPrimitives.WriteUInt32LittleEndian(checksum, ChecksumOf(data.GetBuffer().AsSpan(0, (int)data.Length)));
        data.WriteTo(target);
        target.Write(checksum);
    }

    /// <exception cref="InvalidDataException">The data are damaged.</exception>
    public static MemoryStream Open(byte[] file)
    {
        var length = file.Length - sizeof(uint);
        if (length < 0 || ChecksumOf(file.AsSpan(0, length)) != BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(length)))
            throw new InvalidDataException("The file is damaged.");
        return new MemoryStream(file, 0, length);
    }

    /// <summary>Processors have an instruction for this checksum, so it costs next to nothing while loading.</summary>
    static uint ChecksumOf(ReadOnlySpan<byte> data)
    {
        var checksum = uint.MaxValue;
        foreach (var word in MemoryMarshal.Cast<byte, ulong>(data)) checksum = BitOperations.Crc32C(checksum, word);
        foreach (var rest in data[(data.Length & ~7)..]) checksum = BitOperations.Crc32C(checksum, rest);
        return checksum;
    }
}
