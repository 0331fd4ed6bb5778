using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game;

/// <summary>One running game client: its world, ready to be given frames. A window, a test and a playing program all start here.</summary>
public sealed class GameClient : IDisposable
{
    /// <summary>Seconds.</summary>
    const float SaveEvery = 10;

    static GameClient()
    {
        GameLayers.SetNames();
        ElementKinds.AddComponents(typeof(GameClient).Assembly);
        AssetKinds.Add("tables", (writer, tables) => tables.Write(writer.BaseStream),
            (reader, _) => ExcelData.Read(reader.BaseStream));
    }

    /// <param name="assets">Where the assets are; by default those that came with the program.</param>
    public GameClient(IHost host, int? seed = null, AssetPlaces? assets = null)
    {
        World = new World(host, seed);
        World.Service<Input>();
        World.Service<HostBridge>();
        GameConfigs.Places = assets ?? AssetPlaces.OfProgram;
        GameConfigs.LoadMode = GameConfigs.Places.Content == null ? AssetLoadMode.Package : AssetLoadMode.Editor;
        World.Scenes.Builder = SceneBuilder.Prepare;
        World.SetService<ITextFinder>(new GameTexts());
        if (AssetManager.Instance.Find<Font>("Inter") is { } font) World.SetService<IFontMeasures>(font);
    }

    public World World { get; }

    /// <summary>Begins the game at its title picture.</summary>
    public void Start(ClientSettings settings)
    {
        World.SetService(settings);
        World.Scenes.Load("Launcher");
        World.Routines.Start(SaveSettings());
    }

    public void Dispose() => World.Dispose();

    IEnumerator SaveSettings()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SaveEvery);
            World.Host.Settings.Save();
        }
    }
}
