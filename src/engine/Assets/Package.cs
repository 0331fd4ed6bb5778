using System.Collections.Concurrent;

namespace Quarnel.Engine;

/// <summary>
/// Related assets stored in one file: a window with its baked data, an atlas with its sprites, or the models of a map. Names are
/// case-insensitive. Reading is thread-safe.
/// </summary>
/// <param name="path">Lower-case path relative to the asset root: "prefabs/tips".</param>
public sealed class Package(string path)
{
    readonly List<(string Name, object Asset)> assets = [];
    readonly ConcurrentDictionary<Type, object?> aggregates = [];

    public string Path { get; } = path;

    /// <summary>The file name, without folders.</summary>
    public string Name { get; } = path[(path.LastIndexOf('/') + 1)..];

    public IReadOnlyList<(string Name, object Asset)> Assets => assets;

    public Package Add(string name, object asset)
    {
        assets.Add((name, asset));
        return this;
    }

    /// <summary>
    /// Finds an asset by type and name. A template's name also matches the asset baked from its root. The package's own name
    /// matches a holder of all its templates, or an atlas of all its sprites.
    /// </summary>
    public object? Find(Type type, string name)
    {
        foreach (var (assetName, asset) in assets)
        {
            if (!assetName.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            if (type.IsInstanceOfType(asset)) return asset;
            if (asset is Template { Root.Baked: { } baked } && type.IsInstanceOfType(baked)) return baked;
        }
        return name.Equals(Name, StringComparison.OrdinalIgnoreCase) ? aggregates.GetOrAdd(type, CreateAggregate) : null;
    }

    public T? Find<T>(string name) where T : class => (T?)Find(typeof(T), name);

    object? CreateAggregate(Type type)
    {
        if (type == typeof(SpriteAtlas)) return new SpriteAtlas(Name, All<Sprite>());
        return type == typeof(Template) && All<Template>() is [_, ..] templates ? Template.Wrap(Name, templates) : null;
    }

    List<T> All<T>() => [.. assets.Select(entry => entry.Asset).OfType<T>()];

    /// <summary>Releases the renderer's resources for the package's meshes.</summary>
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
        using var data = new MemoryStream();
        writer.CopyTo(data);
        SealedData.Write(data, stream);
    }

    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Package Read(string path, byte[] file)
    {
        using var reader = new AssetReader(SealedData.Open(file));
        var package = new Package(path);
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            var name = reader.ReadText();
            package.Add(name, reader.ReadAsset(name));
        }
        return package;
    }
}
