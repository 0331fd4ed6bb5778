using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>
/// Builds a scene from the template of the same name. The children of the template's root become the scene's roots.
/// </summary>
static class SceneBuilder
{
    public static Action Prepare(string name, SceneLoad load)
    {
        var assets = AssetManager.Instance;
        if (!load.IsAsync) return () => Fill(name, assets.Find<Template>(name));
        Template? scene = null;
        load.Pending++;
        assets.FindAsync<Template>(name, found =>
        {
            scene = found;
            load.Pending--;
        });
        return () => Fill(name, scene);
    }

    static void Fill(string name, Template? scene)
    {
        if (scene == null) LogUtil_qbt.LogError("Scene not found: " + name);
        else World.Current.BuildAll(() => [.. scene.Children.Select(root => root.Instantiate(root.Name))]);
    }
}
