using System.Collections;
using System.Diagnostics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game;

/// <summary>
/// A running game client. The desktop window, the tests and the scripted player all drive the game through this class.
/// </summary>
public sealed class GameClient : IDisposable
{
    const float SaveIntervalSeconds = 10;

    static readonly TimeSpan ReplyTimeout = TimeSpan.FromSeconds(1);

    static GameClient()
    {
        GameLayers.SetNames();
        ElementKinds.AddComponents(typeof(GameClient).Assembly);
        AssetKinds.Add("tables", (writer, tables) => tables.Write(writer.BaseStream),
            (reader, _) => ExcelData.Read(reader.BaseStream));
    }

    /// <param name="assets">Defaults to the assets shipped with the program.</param>
    public GameClient(IHost host, int? seed = null, AssetLocations? assets = null)
    {
        World = new World(host, seed);
        World.Service<Input>();
        World.Service<HostBridge>();
        GameConfigs.Locations = assets ?? AssetLocations.Shipped;
        GameConfigs.LoadMode = GameConfigs.Locations.Content == null ? AssetLoadMode.Package : AssetLoadMode.Editor;
        World.Scenes.Builder = SceneBuilder.Prepare;
        World.SetService<ITextFinder>(new GameTexts());
        if (AssetManager.Instance.Find<Font>("Inter") is { } font) World.SetService<IFontMetrics>(font);
    }

    public World World { get; }

    /// <summary>Starts the game at the title screen.</summary>
    public void Start(ClientSettings settings)
    {
        World.SetService(settings);
        World.SetService<IPlatform>(PlatformStandIn.Instance);
        World.Scenes.Load("Launcher");
        World.Routines.Start(SaveSettings());
    }

    /// <summary>
    /// Call before the program ends and while the server still runs. Lets the windows send what must not be lost, and waits for
    /// the replies.
    /// </summary>
    public void FinishRequests()
    {
        Bus.Fire(Msg.Quit);
        for (var start = Stopwatch.GetTimestamp(); Requests.AreUnanswered && Stopwatch.GetElapsedTime(start) < ReplyTimeout;)
        {
            World.Frame(0);
            Thread.Sleep(1);
        }
    }

    public void Dispose() => World.Dispose();

    IEnumerator SaveSettings()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SaveIntervalSeconds);
            World.Host.Settings.Save();
        }
    }
}
