using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Game;

namespace Quarnel.Play;

/// <summary>A running game that a program plays: with a window or, as fast as the processor allows, without one.</summary>
public abstract class Session : IDisposable
{
    /// <summary>Game seconds of one frame; always the same, so that a run repeats exactly.</summary>
    public const float FrameTime = 1 / 30f;

    public abstract GameClient Client { get; }

    public World World => Client.World;

    public abstract void Frame();

    public abstract void SavePicture(string path);

    public abstract void Dispose();

    public static Session Start(string dataFolder, int width, int height, bool inWindow) =>
        inWindow ? new InWindow(dataFolder, width, height) : new InSilence(dataFolder, width, height);

    sealed class InWindow(string dataFolder, int width, int height) : Session
    {
        readonly GameWindow window = new(dataFolder, width, height, seed: 1);

        public override GameClient Client => window.Client;

        public override void Frame() => window.Frame(FrameTime);

        public override void SavePicture(string path) => window.SavePicture(path);

        public override void Dispose() => window.Dispose();
    }

    sealed class InSilence(string dataFolder, int width, int height) : Session
    {
        readonly GameClient client = new(new SilentHost(dataFolder) { ScreenSize = new(width, height) }, seed: 1);

        public override GameClient Client => client;

        public override void Frame() => client.World.Frame(FrameTime);

        public override void SavePicture(string path) => throw new PlayException("pictures need --window");

        public override void Dispose() => client.Dispose();
    }
}
