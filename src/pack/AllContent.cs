using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack.Importers;
using Quarnel.Rules;

namespace Quarnel.Pack;

/// <summary>Every kind of content that the packer knows.</summary>
public static class AllContent
{
    static readonly IImporter[] importers =
    [
        new TemplateImporter(), new AtlasImporter(), new SkinImporter(), new FontRecipe(), new MaterialImporter(),
        new SoundImporter(),
        new TextImporter(), new TableImporter(),
    ];

    static AllContent() => RuntimeHelpers.RunClassConstructor(typeof(GameClient).TypeHandle);

    /// <summary>Changes whenever the code does that makes packages, so that nothing stays as an older program made it.</summary>
    public static string CodeStamp { get; } = $"{Stamp(typeof(AllContent))}.{Stamp(typeof(Package))}";

    public static string ProgramVersion { get; } = typeof(AllContent).Assembly.GetName().Version!.ToString(2);

    public static List<Recipe> Plan(ContentFolder content)
    {
        var first = new Dictionary<string, Recipe>();
        return
        [
            .. from recipe in importers.SelectMany(importer => importer.Plan(content))
               select first.TryAdd(recipe.Path, recipe) ? recipe : Recipe.Twice(recipe.Path, recipe.Files[0], first[recipe.Path].Files[0]),
        ];
    }

    /// <summary>
    /// Packs what has changed in the content folder near the program, tells what is wrong there, and says where the game
    /// finds its assets. A program without that folder uses the packages that came with it.
    /// </summary>
    /// <param name="edit">Lets the game read the content folder itself, so that it takes up changes while it runs.</param>
    public static AssetPlaces Prepare(bool edit = false)
    {
        if (FindFolder() is not { } content) return AssetPlaces.OfProgram;
        if (!edit) PackAndTell();
        var packages = Path.Combine(PackagesOf(content), ResourceFiles.Platform);
        return new AssetPlaces(packages, content, edit ? new ContentSource(content) : null);
    }

    /// <summary>Packs what has changed in the content folder near the program.</summary>
    public static PackReport Pack() =>
        new Packer(NeedFolder(), PackagesOf(NeedFolder())).Run();

    /// <summary>The content folder beside the program or in one of the folders above it.</summary>
    public static string? FindFolder() =>
        ProgramFolder.With("content/tables") is { } root ? Path.Combine(root, "content") : null;

    /// <summary>Tells what went wrong with a recipe, and where.</summary>
    public static string Describe(Recipe recipe, Exception error) => error switch
    {
        TemplateException => error.Message,
        FormatException or InvalidDataException or NotSupportedException => $"content/{recipe.Files[0]}: {error.Message}",
        _ => $"content/{recipe.Files[0]}: {error}",
    };

    public static string NeedFolder() => FindFolder() ?? throw new DirectoryNotFoundException("There is no content folder");

    /// <summary>Where nothing can be written the game makes do with the packages that are there.</summary>
    static void PackAndTell()
    {
        try
        {
            var report = Pack();
            foreach (var error in report.Errors) Log.Error(error);

            // Packing takes hundreds of megabytes, which the game would go on holding.
            if (report.Made > 0) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The content cannot be packed: {error.Message}");
        }
    }

    static string PackagesOf(string content) => Path.Combine(Path.GetDirectoryName(content)!, "packages");

    static string Stamp(Type type) => type.Module.ModuleVersionId.ToString("N");
}
