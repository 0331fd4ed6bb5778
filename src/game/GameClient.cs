using Quarnel.Engine;

namespace Quarnel.Game;

/// <summary>One running game client: its world, ready to be given frames. A window, a test and a playing program all start here.</summary>
public sealed class GameClient : IDisposable
{
    static GameClient() => ElementKinds.AddComponents(typeof(GameClient).Assembly);

    public GameClient(IHost host, int? seed = null)
    {
        World = new World(host, seed);
        World.Service<Input>();
        World.Service<HostBridge>();
    }

    public World World { get; }

    public void Dispose() => World.Dispose();
}
