using Quarnel.Engine;

namespace Quarnel.Pack;

/// <summary>Assets are looked up by bare name, ignoring case, so a name may be defined only once in the whole content.</summary>
static class UniqueNames
{
    /// <summary>
    /// Returns the recipes, plus a failing one for each name that is defined again. A recipe whose package path is already taken
    /// is dropped.
    /// </summary>
    public static IEnumerable<Recipe> Enforce(IEnumerable<Recipe> recipes)
    {
        var packages = new Dictionary<string, Recipe>();
        var assets = new Dictionary<(string Namespace, string Name), string>();
        foreach (var recipe in recipes)
        {
            if (!packages.TryAdd(recipe.Path, recipe))
            {
                yield return Recipe.Duplicate(recipe.Path, recipe.Files[0], packages[recipe.Path].Files[0]);
                continue;
            }
            yield return recipe;
            foreach (var (index, (kind, name)) in recipe.Assets.Index())
            {
                var key = (NamespaceOf(kind), name.ToLowerInvariant());
                var file = recipe.Files.ElementAtOrDefault(index) ?? recipe.Files.FirstOrDefault(recipe.Path);
                if (!assets.TryAdd(key, file)) yield return Recipe.Duplicate(name, file, assets[key]);
            }
        }
    }

    /// <summary>An image's <c>sprite</c> attribute accepts a skin too, so skins and sprites share their names.</summary>
    static string NamespaceOf(string kind) => kind is "skin" or AssetKinds.ModelSpriteKind ? "sprite" : kind;
}
