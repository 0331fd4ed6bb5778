using System.Collections.Concurrent;

namespace Quarnel.Engine;

/// <summary>
/// Assets that belong together and are one file: a window with everything baked into it, an atlas with its pictures, the
/// models of a map. Names ignore case. Any thread may read it.
/// </summary>
/// <param name="path">Below the root of the assets, in lower case: "prefabs/tips".</param>
public sealed class Package(string path)
{
    readonly List<(string Name, object Asset)> assets = [];
    readonly ConcurrentDictionary<Type, object?> wholes = [];

    public string Path { get; } = path;

    /// <summary>The name of its file.</summary>
    public string Name { get; } = path[(path.LastIndexOf('/') + 1)..];

    public IReadOnlyList<(string Name, object Asset)> Assets => assets;

    public Package Add(string name, object asset)
    {
        assets.Add((name, asset));
        return this;
    }

    /// <summary>
    /// The asset of that kind and name; a template also answers with what it was baked into as a whole. Under the package's
    /// own name it also answers with all of its templates in one holder, or all of its pictures as one atlas.
    /// </summary>
    public object? Find(Type type, string name)
    {
        foreach (var (each, asset) in assets)
        {
            if (!each.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            if (type.IsInstanceOfType(asset)) return asset;
            if (asset is Template { Root.Baked: { } baked } && type.IsInstanceOfType(baked)) return baked;
        }
        return name.Equals(Name, StringComparison.OrdinalIgnoreCase) ? wholes.GetOrAdd(type, Whole) : null;
    }

    public T? Find<T>(string name) where T : class => (T?)Find(typeof(T), name);

    object? Whole(Type type)
    {
        if (type == typeof(SpriteAtlas)) return new SpriteAtlas(Name, All<Sprite>());
        return type == typeof(Template) && All<Template>() is [_, ..] templates ? Template.Hold(Name, templates) : null;
    }

    List<T> All<T>() => [.. assets.Select(entry => entry.Asset).OfType<T>()];

    /// <summary>Frees what the drawing side keeps for the meshes in it.</summary>
    public void Release()
    {
        foreach (var (_, asset) in assets) Release(asset);

        static void Release(object? asset)
        {
            if (asset is Mesh mesh) mesh.Release();
            else if (asset is Outfit outfit) outfit.Mesh.Release();
            else if (asset is Template template) ReleaseNode(template.Root);
        }

        static void ReleaseNode(TemplateNode node)
        {
            Release(node.Baked);
            foreach (var child in node.Children) ReleaseNode(child);
        }
    }

    public void Write(Stream stream)
    {
        using var writer = new AssetWriter();
        writer.Write(assets.Count);
        foreach (var (name, asset) in assets)
        {
            writer.WriteText(name);
            writer.WriteAsset(asset);
        }
        writer.CopyTo(stream);
    }

    public static Package Read(string path, Stream stream)
    {
        using var reader = new AssetReader(stream);
        var package = new Package(path);
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            var name = reader.ReadText();
            package.Add(name, reader.ReadAsset(name));
        }
        return package;
    }
}
