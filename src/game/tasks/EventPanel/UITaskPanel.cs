using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A list of main tasks that is driven by task events instead of the player state. The game does not use it.</summary>
public sealed class UITaskPanel : SceneSingleton<UITaskPanel>
{
    const float CacheClearSeconds = -120, CacheStaySeconds = 100;

    public RectTransform content = null!;

    /// <summary>The entries by task id, in their order on screen.</summary>
    public OrderedDictionary<string, UITaskItem> dictionary { get; } = [];

    public void AddItem(object? sender, TaskEventArgs e)
    {
        if (dictionary.ContainsKey(e.taskID) || Templates.Create<UITaskItem>(null, content) is not { } item) return;
        dictionary.Add(e.taskID, item);
        item.Init(e);
    }

    public void RemoveItem(object? sender, TaskEventArgs e)
    {
        if (dictionary.Remove(e.taskID, out var item)) item.Object.Destroy();
    }

    protected override void Start() => AssetManager.Instance.InitMode(GameConfigs.LoadMode, CacheClearSeconds, CacheStaySeconds);
}
