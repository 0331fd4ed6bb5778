using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A sprite that is rendered from 3D models the first time it is drawn. Until then, and without a screen, it is only a name, a
/// size and a template.
/// </summary>
/// <param name="scene">Has a <see cref="Snapshot"/> on its root. Variants of a sprite share it and are rendered once.</param>
public sealed class ModelSprite(string name, Vector2 size, Template scene) : Sprite(name, size, default, [])
{
    public Template Scene { get; } = scene;

    public bool IsGray { get; init; }

    /// <summary>
    /// Sets the scene up, posed and framed, for the duration of the call. It uses a temporary world, so that the result is always
    /// the same and the running game is not affected.
    /// </summary>
    public T Shoot<T>(Func<Snapshot, T> render)
    {
        var game = World.Current;
        try
        {
            using var studio = new World(new SilentHost(), seed: 1);
            if (game.ServiceOrNull<IAssetFinder>() is { } assets) studio.SetService<IAssetFinder>(new BorrowedAssets(assets));
            var snapshot = Scene.Create().Get<Snapshot>()!;
            studio.Frame(0);
            snapshot.Frame();
            return render(snapshot);
        }
        finally
        {
            game.MakeCurrent();
        }
    }

    /// <summary>Keeps the temporary world from running or disposing the game's service.</summary>
    sealed class BorrowedAssets(IAssetFinder assets) : IAssetFinder
    {
        public object? Find(Type type, string name) => assets.Find(type, name);
    }
}
