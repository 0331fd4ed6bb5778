using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// The build configuration, read from a JSON file next to the executable with snake_case keys such as sign_in. Downloads and
/// saved data cannot change it.
/// </summary>
public sealed record ClientSettings
{
    /// <summary>The game server as "host:port". If empty, the game runs an in-process server.</summary>
    public string Server { get; init; } = "";

    /// <summary>
    /// The URL of the sign-in page, which supplies the game server's address. If empty, the game logs in directly.
    /// </summary>
    public string SignIn { get; init; } = "";

    /// <summary>The URL of the resource server. If empty, the game uses the shipped packages.</summary>
    public string Resources { get; init; } = "";

    /// <summary>The URL where a newer version of the game can be downloaded.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>The PEM public key that verifies hot-fix modules. If empty, no module is run.</summary>
    public string HotFixKey { get; init; } = "";

    public bool ShowTutorial { get; init; }

    public bool Log { get; init; } = true;

    /// <summary>Shows the choices that fake a platform failure, and makes the in-process server obey tester commands.</summary>
    public bool Tester { get; init; }

    /// <summary>The game's id in the store, sent with every receipt.</summary>
    public string PackageName { get; init; } = "quarnel";

    /// <summary>Rewarded ads succeed at once, without the platform.</summary>
    public bool DebugAD { get; init; }

    /// <summary>Purchases become tester commands, and the game never asks for a rating.</summary>
    public bool DebugBuy { get; init; }

    /// <summary>Ads are left to an external mediator: requests for rewarded ads do not reach the platform.</summary>
    public bool EnableTradPlus { get; init; }

    /// <summary>Shows the tester console and the HUD switch, and makes the in-process server obey the console.</summary>
    public bool DebugMod { get; init; }

    /// <summary>Shows the button that hides the user interface.</summary>
    public bool ShowHideUIBtn { get; init; }

    /// <summary>Ad and diamond events carry a JSON value instead of having one name each.</summary>
    public bool TrackEventWithValue { get; init; }

    public AdMode ShowAdMode { get; init; }

    /// <summary>Whether the HUD opens the variant of the settings page that has restore, terms and privacy.</summary>
    public bool ShowStoreSettings { get; init; }

    public bool HasServer => Server != "" || SignIn != "";

    /// <summary>Returns the defaults if the file does not exist.</summary>
    /// <exception cref="InvalidDataException">The file is not valid.</exception>
    public static ClientSettings Read(string path)
    {
        if (!File.Exists(path)) return new();
        var settings = SettingsFile.Read<ClientSettings>(path);
        Check("server", settings.Server, IsServerAddress, "a host and a port", "example.com:9200");
        Check("sign_in", settings.SignIn, IsWebAddress, "a web address", "http://example.com:8888/login");
        Check("resources", settings.Resources, IsWebAddress, "a web address", "http://example.com:8080/");
        return settings;

        void Check(string entry, string value, Func<string, bool> isValid, string form, string example)
        {
            if (value != "" && !isValid(value))
                throw new InvalidDataException($"{path}: \"{entry}\" must be {form}, such as \"{example}\".");
        }
    }

    static bool IsServerAddress(string text) => SocketManager.ParseAddress(text) != null;

    static bool IsWebAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
}
