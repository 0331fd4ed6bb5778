using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Server configuration that is not in the tables. A settings file uses snake case, such as <c>start_cash</c>.</summary>
public sealed record ServerSettings
{
    /// <summary>The address to listen on. The default is reachable from this machine only.</summary>
    public string Address { get; init; } = "127.0.0.1";

    /// <summary>Ports of the game, the sign-in page and the resource files; 0 picks a free port, null opens none.</summary>
    public int Port { get; init; } = 9200;
    public int? LoginPort { get; init; } = 8888;
    public int? FilesPort { get; init; } = 8080;

    /// <summary>
    /// For a standalone server: a folder with tables exported by the packer. If empty, they are built from the content folder.
    /// </summary>
    public string Tables { get; init; } = "";

    /// <summary>The folder with version.txt and the asset packages.</summary>
    public string Files { get; init; } = "packages";

    /// <summary>The player database. If empty, players are kept in memory only.</summary>
    public string Saves { get; init; } = "players.db";

    /// <summary>Words that no name may contain, one per line. The default is the game's own list.</summary>
    public string ForbiddenWords { get; init; } = ReadBuiltInWords();

    public double UtcOffset { get; init; }

    /// <summary>Enables tester commands.</summary>
    public bool Tester { get; init; }

    /// <summary>Accepts test receipts for purchases.</summary>
    public bool TestStore { get; init; }

    public long StartCash { get; init; } = 20000;
    public long StartDiamonds { get; init; } = 200;
    public long StartGold { get; init; }

    /// <summary>Absences shorter than this earn as if the player had stayed.</summary>
    public int AwaySeconds { get; init; } = 60;

    /// <summary>Absences shorter than this are booked without a report.</summary>
    public int ReportedAwaySeconds { get; init; } = 600;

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

    /// <summary>For each card box, the weights of the four card colours.</summary>
    public IReadOnlyList<IReadOnlyList<int>> BoxWeights { get; init; } = [[1, 4, 25, 70], [3, 12, 35, 50], [10, 30, 40, 20]];

    /// <summary>Minimum and maximum sponsor reward, in percent of the map's daily income.</summary>
    public IReadOnlyList<int> SponsorShare { get; init; } = [10, 30];

    public int DrinksSeconds { get; init; } = 1800;
    public int DrinksShare { get; init; } = 10;
    public long GiftCash { get; init; } = 20000;
    public long GiftDiamonds { get; init; } = 50;

    /// <summary>The love that a feeding brings, in percent of the zoo's daily income, and the minimum.</summary>
    public int FeedShare { get; init; } = 20;
    public long MinFeedGain { get; init; } = 1000;
    public long FeedPrice { get; init; } = 10;
    public int Feeds { get; init; } = 5;
    public int FeedSeconds { get; init; } = 600;

    /// <summary>Gold that goes into the current map's reserve each game day.</summary>
    public int VaultFill { get; init; } = 1;

    public int RoundSeconds { get; init; } = 70;
    public int Bots { get; init; } = 6;
    public int Rivals { get; init; } = 30;

    /// <summary>A copy that lets the operating system pick all ports.</summary>
    public ServerSettings OnFreePorts() => this with { Port = 0, LoginPort = 0, FilesPort = 0 };

    /// <summary>A copy for a server inside the game, which needs neither the sign-in page nor the resource files.</summary>
    public ServerSettings OnGamePortOnly() => this with { Port = 0, LoginPort = null, FilesPort = null };

    /// <exception cref="InvalidDataException">The file is not valid.</exception>
    public static ServerSettings Read(string path) => SettingsFile.Read<ServerSettings>(path);

    static string ReadBuiltInWords()
    {
        using var reader = new StreamReader(typeof(ServerSettings).Assembly.GetManifestResourceStream(WordFilter.AssetName)!);
        return reader.ReadToEnd();
    }
}
