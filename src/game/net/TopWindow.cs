using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Opens windows that have their own canvas and survive scene changes.</summary>
static class TopWindow
{
    public static T? Open<T>(string name) where T : Component => Open(name)?.Get<T>();

    public static SceneObject? Open(string name)
    {
        var window = AssetManager.Instance.CreateObj(GameConfigs.GetUIPath(name));
        if (window != null) World.Current.Scenes.Keep(window);
        return window;
    }

    /// <summary>Finds the open instance, even if it is hidden.</summary>
    public static T? Find<T>(string name) where T : Component =>
        World.Current.Scenes.Kept.Find(name + "(Clone)", includeInactive: true).OrNull()?.Get<T>();
}
