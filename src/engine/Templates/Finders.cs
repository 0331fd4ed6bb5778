namespace Quarnel.Engine;

/// <summary>Finds the assets that templates and components name.</summary>
public interface IAssetFinder
{
    /// <summary>The asset of that type and bare name, or null.</summary>
    object? Find(Type type, string name);
}

/// <summary>Finds the text of the player's language for attributes that begin with "@": <c>text="@buyTitle"</c>.</summary>
public interface ITextFinder
{
    string? Find(string key);
}
