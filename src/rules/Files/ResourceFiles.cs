using System.Security.Cryptography;

namespace Quarnel.Rules;

/// <summary>How the resource server's folder is laid out.</summary>
public static class ResourceFiles
{
    /// <summary>Holds one line, the version of the program that these files belong to.</summary>
    public const string Version = "version.txt";

    /// <summary>The folder with the packages.</summary>
    public const string Platform = "Android";

    /// <summary>The list of the packages, in their folder.</summary>
    public const string List = "AssetInfo.txt";
}

/// <summary>One file of the list. As a line: its path in the platform's folder, MD5 and size, joined by "#".</summary>
public sealed record AssetInfo(string Path, string Md5, long Size)
{
    public static AssetInfo Of(string path, ReadOnlySpan<byte> bytes) =>
        new(path, Convert.ToHexStringLower(MD5.HashData(bytes)), bytes.Length);

    /// <summary>Null for a line that says something else.</summary>
    public static AssetInfo? Parse(string line) =>
        line.Trim().Split('#') is [var path, var md5, var size] && long.TryParse(size, out var bytes)
            ? new(path, md5, bytes)
            : null;

    public override string ToString() => $"{Path}#{Md5}#{Size}";
}
