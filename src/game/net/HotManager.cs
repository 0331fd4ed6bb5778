using System.Reflection;
using System.Runtime.Loader;
using System.Security.Cryptography;
using System.Text;
using HarmonyLib;
using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Marks a type in a hot-fix module whose static Init method is called at start-up.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class HotInitAttribute : Attribute;

/// <summary>
/// Runs the hot-fix module in the packages, if there is one. A module patches the game without a new release: its methods with
/// Harmony attributes replace game methods. It runs only if its signature matches the key in the client settings.
/// </summary>
public static class HotManager
{
    /// <summary>Names of the Base64 text assets: the module, its debug symbols, and the signature over both.</summary>
    public const string Module = "DyncDll", Symbols = "PyncDll", Signature = "DyncSign";

    const string Id = "hot";

    /// <summary>Whether the packages contain a module.</summary>
    public static bool HasModule => AssetManager.Instance.Has<TextAsset>(Module);

    /// <summary>Whether this game has tried to start the module.</summary>
    public static bool HasStarted => World.Current.Service<Attempt>().IsMade;

    public static void InitHotModule()
    {
        World.Current.Service<Attempt>().IsMade = true;
        var assets = AssetManager.Instance;
        if (assets.Find<TextAsset>(Module) is not { } module) return;
        try
        {
            var symbols = assets.Find<TextAsset>(Symbols)?.Text ?? "";
            if (!IsSigned(module.Text, symbols, assets.Find<TextAsset>(Signature)?.Text ?? ""))
                throw new CryptographicException("invalid signature");
            Run(Convert.FromBase64String(module.Text), Convert.FromBase64String(symbols));
        }
        catch (Exception error)
        {
            LogUtil_qbt.LogError($"Skipping the hot-fix module: {error.GetBaseException().Message}");
        }
    }

    /// <summary>The bytes that the signature covers.</summary>
    public static byte[] SignedBytes(string module, string symbols) => Encoding.ASCII.GetBytes(module + "\n" + symbols);

    static bool IsSigned(string module, string symbols, string signature)
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(World.Current.Service<ClientSettings>().HotFixKey);
        return key.VerifyData(SignedBytes(module, symbols), Convert.FromBase64String(signature), HashAlgorithmName.SHA256);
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

    sealed class Attempt
    {
        public bool IsMade { get; set; }
    }
}
