using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack.Importers;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>Entry point of the content pipeline: lists the importers, plans the packages and packs them.</summary>
public static class AllContent
{
    static readonly IImporter[] importers =
    [
        new TemplateImporter(), new AtlasImporter(), new SkinImporter(), new DefaultFontImporter(), new MaterialImporter(),
        new SoundImporter(),
        new TextImporter(), new TableImporter(),
    ];

    static AllContent() => RuntimeHelpers.RunClassConstructor(typeof(GameClient).TypeHandle);

    /// <summary>Changes whenever the packing code changes, which invalidates packages built by an older version.</summary>
    public static string CodeStamp { get; } = $"{Stamp(typeof(AllContent))}.{Stamp(typeof(Package))}";

    public static string ProgramVersion { get; } = typeof(AllContent).Assembly.GetName().Version!.ToString(2);

    public static List<Recipe> Plan(ContentFolder content)
    {
        var first = new Dictionary<string, Recipe>();
        return
        [
            .. from recipe in importers.SelectMany(importer => importer.Plan(content))
               select first.TryAdd(recipe.Path, recipe) ? recipe : Recipe.Duplicate(recipe.Path, recipe.Files[0], first[recipe.Path].Files[0]),
        ];
    }

    /// <summary>
    /// Packs the changed files of the nearest content folder, logs any errors and returns the asset locations. Without a content
    /// folder, the packages that shipped with the program are used.
    /// </summary>
    /// <param name="edit">Makes the game read the content folder directly, so that it picks up changes while running.</param>
    public static AssetLocations Prepare(bool edit = false)
    {
        if (FindFolder() is not { } content) return AssetLocations.Shipped;
        if (!edit) PackAndLogErrors();
        var packages = Path.Combine(PackagesOf(content), ResourceFiles.Platform);
        return new AssetLocations(packages, content, edit ? new ContentSource(content) : null);
    }

    /// <summary>Packs the changed files of the nearest content folder.</summary>
    public static PackReport Pack() =>
        new Packer(RequireFolder(), PackagesOf(RequireFolder())).Run();

    /// <summary>The content folder next to the program or in one of its parent folders.</summary>
    public static string? FindFolder() =>
        ProgramFolder.With("content/tables") is { } root ? Path.Combine(root, "content") : null;

    /// <summary>Formats a recipe's error with the file that caused it.</summary>
    public static string Describe(Recipe recipe, Exception error) => error switch
    {
        TemplateException => error.Message,
        FormatException or InvalidDataException or NotSupportedException => $"content/{recipe.Files[0]}: {error.Message}",
        _ => $"content/{recipe.Files[0]}: {error}",
    };

    public static string RequireFolder() => FindFolder() ?? throw new DirectoryNotFoundException("There is no content folder");

    /// <summary>If the output folder is not writable, the game keeps using the existing packages.</summary>
    static void PackAndLogErrors()
    {
        try
        {
            var report = Pack();
            foreach (var error in report.Errors) Log.Error(error);

            // Packing allocates hundreds of megabytes; return them to the system before the game starts.
            if (report.BuiltCount > 0) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The content cannot be packed: {error.Message}");
        }
    }

    static string PackagesOf(string content) => Path.Combine(Path.GetDirectoryName(content)!, "packages");

    static string Stamp(Type type) => type.Module.ModuleVersionId.ToString("N");
}
