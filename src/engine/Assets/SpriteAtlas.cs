namespace Quarnel.Engine;

/// <summary>Sprites that are stored and loaded together. Names are case-insensitive.</summary>
public sealed class SpriteAtlas(string name, IEnumerable<Sprite> sprites)
{
    readonly Dictionary<string, Sprite> byName = sprites.ToDictionary(sprite => sprite.Name, StringComparer.OrdinalIgnoreCase);

    public string Name { get; } = name;

    public Sprite? GetSprite(string spriteName) => byName.GetValueOrDefault(spriteName);
}
