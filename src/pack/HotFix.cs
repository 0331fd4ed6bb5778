using System.Security.Cryptography;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quarnel.Pack;

/// <summary>Signs hot-fix modules and adds them to the content.</summary>
public static class HotFix
{
    /// <summary>The subfolder of the content folder that holds the encoded module.</summary>
    public const string Folder = "hotfix";

    static readonly JsonSerializerOptions readableJson = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>
    /// Adds a module to the content folder, signed for clients whose settings contain the matching public key.
    /// </summary>
    /// <param name="keyFile">The private key; it is created if the file does not exist.</param>
    public static int Add(string module, string keyFile)
    {
        using var key = ECDsa.Create();
        if (File.Exists(keyFile)) key.ImportFromPem(File.ReadAllText(keyFile));
        else WriteOwnerOnly(keyFile, key.ExportPkcs8PrivateKeyPem());
        var symbols = Path.ChangeExtension(module, ".pdb");
        var folder = Path.Combine(AllContent.RequireFolder(), Folder);
        Directory.CreateDirectory(folder);
        foreach (var (name, text) in Sign(File.ReadAllBytes(module), File.Exists(symbols) ? File.ReadAllBytes(symbols) : [], key))
            File.WriteAllText(Path.Combine(folder, name + ".txt"), text);
        var publicKey = JsonSerializer.Serialize(key.ExportSubjectPublicKeyInfoPem(), readableJson);
        Console.WriteLine($"The module is in {folder}. Games run it if their client.json has this entry:");
        Console.WriteLine($"  \"hot_fix_key\": {publicKey},");
        return 0;
    }

    static void WriteOwnerOnly(string file, string text)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var writer = new StreamWriter(file, options);
        writer.Write(text);
    }

    /// <summary>Returns the text assets of a module's package by name.</summary>
    public static IReadOnlyDictionary<string, string> Sign(byte[] module, byte[] symbols, ECDsa key)
    {
        var (code, names) = (Convert.ToBase64String(module), Convert.ToBase64String(symbols));
        var signature = key.SignData(HotManager.SignedBytes(code, names), HashAlgorithmName.SHA256);
        return new Dictionary<string, string>
        {
            [HotManager.Module] = code,
            [HotManager.Symbols] = names,
            [HotManager.Signature] = Convert.ToBase64String(signature),
        };
    }
}
