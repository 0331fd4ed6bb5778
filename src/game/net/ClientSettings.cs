using System.Text.Json;

namespace Quarnel;

/// <summary>
/// What a build of the game is shipped with. It is read from a file beside the program, where the names are written sign_in;
/// nothing that is downloaded or saved can change it.
/// </summary>
public sealed record ClientSettings
{
    /// <summary>Host and port of the game server, joined by ":". Without it the game runs a server of its own.</summary>
    public string Server { get; init; } = "";

    /// <summary>The page on which players sign in; it then names the game server. Empty: the game logs in by itself.</summary>
    public string SignIn { get; init; } = "";

    /// <summary>The server with the newest packages. Empty: the game uses those that came with it.</summary>
    public string Resources { get; init; } = "";

    /// <summary>Where a newer program is to be had.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>The public key, as PEM, for which hot-fix modules must be signed. Without it none is run.</summary>
    public string HotFixKey { get; init; } = "";

    /// <summary>Guides new players through their first steps.</summary>
    public bool ShowTutorial { get; init; }

    /// <summary>Writes a log.</summary>
    public bool Log { get; init; } = true;

    public bool HasServer => Server != "" || SignIn != "";

    /// <summary>The settings of that file, or the defaults when there is none.</summary>
    public static ClientSettings Read(string path) =>
        File.Exists(path) ? JsonSerializer.Deserialize<ClientSettings>(File.ReadAllText(path), FileForm)! : new ClientSettings();

    static readonly JsonSerializerOptions FileForm = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };
}
