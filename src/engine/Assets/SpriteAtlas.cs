namespace Quarnel.Engine;

/// <summary>Pictures that are kept and loaded together. Names ignore case.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<Sprite> sprites)
{
    readonly Dictionary<string, Sprite> byName = sprites.ToDictionary(sprite => sprite.Name, StringComparer.OrdinalIgnoreCase);

    public string Name { get; } = name;

    public Sprite? GetSprite(string spriteName) => byName.GetValueOrDefault(spriteName);
}
