using System.Reflection;
using System.Runtime.Loader;
using System.Security.Cryptography;
using System.Text;
using HarmonyLib;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Marks a type of a hot-fix module whose static method Init is to be called at the start.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class HotInitAttribute : Attribute;

/// <summary>
/// Runs the hot-fix module that came with the packages, if there is one. It can mend the game without a new program: methods
/// of its types that carry Harmony's attributes take the place of methods of the game. Only a module that is signed for the key
/// in the program's own settings is run.
/// </summary>
public static class HotManager
{
    /// <summary>The texts of the module's package, in Base64: the module, its debug symbols, and the signature of both.</summary>
    public const string Module = "DyncDll", Symbols = "PyncDll", Signature = "DyncSign";

    const string Id = "hot";

    public static void InitHotModule()
    {
        var assets = AssetManager.Instance;
        if (assets.Find<TextAsset>(Module) is not { } module) return;
        try
        {
            var symbols = assets.Find<TextAsset>(Symbols)?.Text ?? "";
            if (!IsSigned(module.Text, symbols, assets.Find<TextAsset>(Signature)?.Text ?? ""))
                throw new CryptographicException("it is not signed for this program");
            Run(Convert.FromBase64String(module.Text), Convert.FromBase64String(symbols));
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"The hot-fix module is left out: {error.GetBaseException().Message}");
        }
    }

    /// <summary>What the signature is made of.</summary>
    public static byte[] SignedPart(string module, string symbols) => Encoding.ASCII.GetBytes(module + "\n" + symbols);

    static bool IsSigned(string module, string symbols, string signature)
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(World.Current.Service<ClientSettings>().HotFixKey);
        return key.VerifyData(SignedPart(module, symbols), Convert.FromBase64String(signature), HashAlgorithmName.SHA256);
    }

    static void Run(byte[] module, byte[] symbols)
    {
        var code = new AssemblyLoadContext(Id).LoadFromStream(Read(module), symbols.Length > 0 ? Read(symbols) : null);
        var harmony = new Harmony(Id);
        harmony.UnpatchAll(Id);
        Init(code.GetType("hot.hotApp"));
        harmony.PatchAll(code);
        foreach (var type in code.GetTypes())
            if (type.GetCustomAttribute<HotInitAttribute>() != null)
                Init(type);
    }

    static MemoryStream Read(byte[] bytes) => new(bytes);

    static void Init(Type? type) =>
        type?.GetMethod("Init", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [])?.Invoke(null, null);
}
