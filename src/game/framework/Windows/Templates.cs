using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Instantiates UI templates by name: windows, rows and effects.</summary>
public static class Templates
{
    /// <summary>Logs an error and returns null if the template does not exist.</summary>
    public static Template? Load(string name)
    {
        if (AssetManager.Instance.LoadAsset<Template>(GameConfigs.GetUIPath(name)) is { } template) return template;
        Log.Error($"The template \"{name}\" does not exist");
        return null;
    }

    /// <inheritdoc cref="Load"/>
    public static SceneObject? Create(string name, Transform? parent) => Load(name)?.Create(parent);

    /// <summary>Instantiates a template and returns its class. The name defaults to that of the class.</summary>
    public static T? Create<T>(string? name, Transform? parent) where T : Component
    {
        if (Create(name ?? typeof(T).Name, parent) is not { } instance) return null;
        if (instance.Get<T>() is { } component) return component;
        Log.Error($"The root of {instance} needs class=\"{typeof(T).Name}\"");
        instance.Destroy();
        return null;
    }

    /// <summary>
    /// Shows one row per item under a list: <c>list.ShowRows(mails, (MailRow row, MailData mail) => row.Show(mail))</c>. Existing
    /// rows are reused and surplus ones destroyed, so <paramref name="show"/> must set everything that can differ between items.
    /// </summary>
    /// <param name="template">By default the name of the row's class.</param>
    /// <returns>The rows, in the order of the items.</returns>
    public static List<TRow> ShowRows<TRow, TItem>(
        this Transform list, IEnumerable<TItem> items, Action<TRow, TItem> show, string? template = null) where TRow : Component
    {
        var rows = list.Children.Select(child => child.Object.Get<TRow>().OrNull()).OfType<TRow>().ToList();
        var count = 0;
        foreach (var item in items)
        {
            if (count == rows.Count)
            {
                if (Create<TRow>(template, list) is not { } row) break;
                rows.Add(row);
            }
            show(rows[count++], item);
        }
        foreach (var surplus in rows[count..]) surplus.Object.Destroy();
        return rows[..count];
    }
}
