using System.Text.Json;

namespace Quarnel.Server;

/// <summary>Everything about the server that no table holds. In a settings file the names are written start_cash.</summary>
public sealed record ServerSettings
{
    /// <summary>The address to listen at. Only this machine can reach the default.</summary>
    public string Address { get; init; } = "127.0.0.1";

    /// <summary>Ports of the game, the sign-in page and the resource files; 0 takes a free one.</summary>
    public int Port { get; init; } = 9200;
    public int LoginPort { get; init; } = 8888;
    public int FilesPort { get; init; } = 8080;

    /// <summary>For a server that runs alone: a file with all tables; empty makes them from the content folder.</summary>
    public string Tables { get; init; } = "";

    /// <summary>The folder with version.txt and the asset packages.</summary>
    public string Files { get; init; } = "packages";

    /// <summary>The file that keeps the players; empty keeps them only as long as the server runs.</summary>
    public string Saves { get; init; } = "players.db";

    /// <summary>Words that no name may contain, one a line.</summary>
    public string ForbiddenWords { get; init; } = "";

    public double UtcOffset { get; init; }

    /// <summary>Obeys tester commands.</summary>
    public bool Tester { get; init; }

    /// <summary>Takes test receipts for purchases.</summary>
    public bool TestStore { get; init; }

    public long StartCash { get; init; } = 20000;
    public long StartDiamonds { get; init; } = 200;
    public long StartGold { get; init; }

    /// <summary>Absences shorter than this earn as if the player had stayed.</summary>
    public int AwaySeconds { get; init; } = 60;

    public int EnergyMax { get; init; } = 100;
    public int EnergyDraw { get; init; } = 10;
    public int EnergyBall { get; init; } = 1;
    public int EnergyRestoreSeconds { get; init; } = 600;
    public IReadOnlyList<int> RaffleWeights { get; init; } = [10, 20, 15, 5, 10, 10, 10, 5, 10, 5];
    public int OrderWait { get; init; } = 300;

    public int Talents { get; init; } = 3;
    public int TalentSeconds { get; init; } = 14400;
    public int MallSlots { get; init; } = 8;
    public int MallSeconds { get; init; } = 14400;

    /// <summary>For each card box, how often the four card colours come.</summary>
    public IReadOnlyList<IReadOnlyList<int>> BoxWeights { get; init; } = [[1, 4, 25, 70], [3, 12, 35, 50], [10, 30, 40, 20]];

    /// <summary>The least and the most that a sponsor gives, in percent of the map's income.</summary>
    public IReadOnlyList<int> SponsorShare { get; init; } = [10, 30];

    public int DrinksSeconds { get; init; } = 1800;
    public int DrinksShare { get; init; } = 10;
    public long GiftCash { get; init; } = 20000;
    public long GiftDiamonds { get; init; } = 50;
    public long FeedGain { get; init; } = 1000;
    public long FeedPrice { get; init; } = 10;
    public int Feeds { get; init; } = 5;
    public int FeedSeconds { get; init; } = 600;

    /// <summary>Gold that goes into the current map's reserve each game day.</summary>
    public int VaultFill { get; init; } = 1;

    public int RoundSeconds { get; init; } = 70;
    public int Bots { get; init; } = 6;
    public int Rivals { get; init; } = 30;

    /// <summary>For a server inside the game: free ports, whichever they are.</summary>
    public ServerSettings OnFreePorts() => this with { Port = 0, LoginPort = 0, FilesPort = 0 };

    public static ServerSettings Read(string path) =>
        JsonSerializer.Deserialize<ServerSettings>(File.ReadAllText(path), FileForm)
            ?? throw new FormatException($"{path} holds no settings.");

    static readonly JsonSerializerOptions FileForm = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        UnmappedMemberHandling = System.Text.Json.Serialization.JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };
}
