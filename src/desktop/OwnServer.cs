using Manager;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Rules;
using Quarnel.Server;

namespace Quarnel.Desktop;

/// <summary>The in-process game server, used when the client settings name no remote server.</summary>
public static class OwnServer
{
    /// <param name="dataFolder">The folder of the player database.</param>
    /// <param name="isTester">Enables tester commands.</param>
    /// <param name="time">The clock shared by game and server. Defaults to the system clock.</param>
    /// <param name="changeTables">Edits the server's copy of the tables before it starts.</param>
    public static GameServer Start(
        string dataFolder,
        AssetLocations assets,
        bool isTester = false,
        TimeProvider? time = null,
        int? seed = null,
        Action<ExcelData>? changeTables = null)
    {
        Directory.CreateDirectory(dataFolder);
        var packages = assets.Content ?? new PackageFolder(assets.Packages, assets.Repair);
        var settings = new ServerSettings
        {
            Saves = Path.Combine(dataFolder, "players.db"),
            ForbiddenWords = Find<TextAsset>(packages, WordFilter.AssetName).Text,
            Tester = isTester,
            TestStore = true,
        };
        var random = seed is { } number ? new Random(number) : new Random();
        var tables = Find<ExcelData>(packages, ExcelData.AssetName);
        changeTables?.Invoke(tables);
        try
        {
            return GameServer.Start(settings.OnGamePortOnly(), tables, time, random, LogUtil_qbt.LogInfo);
        }
        catch (IOException error)
        {
            throw StartupException.CannotOpenSave(error);
        }
    }

    /// <summary>
    /// Starts a client on this server. The saved game belongs to this installation, so the client gets it even if its account key
    /// was lost with the settings.
    /// </summary>
    public static void StartClient(GameServer server, GameClient client, ClientSettings settings)
    {
        try
        {
            server.ClaimLastPlayer(SocketManager.instance.Account);
        }
        catch (IOException error)
        {
            throw StartupException.CannotOpenSave(error);
        }
        SocketManager.instance.SetIp(server.GameAddress);
        client.Start(settings);
        if (settings.Resources != "") ExcelDataHelper.Instance.Replaced += UseDownloadedTables;

        void UseDownloadedTables() =>
            server.UseTables(Find<ExcelData>(new PackageFolder(GameConfigs.DownloadFolder), ExcelData.AssetName));
    }

    static T Find<T>(IPackageSource packages, string name) where T : class
    {
        var path = packages.Index.Find(typeof(T), name);
        try
        {
            if (path != null && packages.Load(path)?.Find<T>(name) is { } found) return found;
        }
        catch (InvalidDataException)
        {
            // Reported like a missing file.
        }
        throw StartupException.DamagedFile(path ?? AssetIndex.FileName);
    }
}
