using System.Security.Cryptography;

namespace Quarnel.Rules;

/// <summary>File and folder names on the resource server.</summary>
public static class ResourceFiles
{
    /// <summary>Contains one line: the program version that these files belong to.</summary>
    public const string Version = "version.txt";

    /// <summary>The folder with the packages.</summary>
    public const string Platform = "Android";

    /// <summary>The package list, inside the package folder.</summary>
    public const string List = "AssetInfo.txt";
}

/// <summary>
/// An entry of the package list, written as the path within the platform folder, the MD5 and the size, joined by "#".
/// </summary>
public sealed record AssetInfo(string Path, string Md5, long Size)
{
    public static AssetInfo Of(string path, ReadOnlySpan<byte> bytes) =>
        new(path, Convert.ToHexStringLower(MD5.HashData(bytes)), bytes.Length);

    /// <summary>Returns null for a malformed line.</summary>
    public static AssetInfo? Parse(string line) =>
        line.Trim().Split('#') is [var path, var md5, var size] && long.TryParse(size, out var bytes)
            ? new(path, md5, bytes)
            : null;

    /// <summary>Whether the file exists and is not cut off. Other damage is found when the package is loaded.</summary>
    public bool HasSizeOf(string fullPath) => new FileInfo(fullPath) is { Exists: true } found && found.Length == Size;

    public override string ToString() => $"{Path}#{Md5}#{Size}";
}
