using Quarnel.Engine;

namespace Quarnel.Asset;

/// <summary>Fills a new scene from the template of its name: what stands in its outermost element become the roots.</summary>
static class SceneBuilder
{
    public static Action Prepare(string name, SceneLoad load)
    {
        var assets = AssetManager.Instance;
        if (!load.InSteps) return () => Fill(name, assets.Find<Template>(name));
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
        if (scene == null) LogUtil_qbt.LogError("There is no scene " + name);
        else World.Current.BuildAll(() => [.. scene.Children.Select(root => root.Make(root.Name))]);
    }
}
