namespace Quarnel.Engine;

/// <summary>Resolves the asset names used by templates and components.</summary>
public interface IAssetFinder
{
    /// <summary>The asset of that type and bare name, or null.</summary>
    object? Find(Type type, string name);
}

/// <summary>Resolves localized text for attributes that start with "@", such as <c>text="@buyTitle"</c>.</summary>
public interface ITextFinder
{
    string? Find(string key);
}
