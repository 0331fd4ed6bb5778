using System.Reflection;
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
        new SnapshotImporter(), new SoundImporter(), new TextImporter(), new TableImporter(),
    ];

    static AllContent() => RuntimeHelpers.RunClassConstructor(typeof(GameClient).TypeHandle);

    /// <summary>
    /// Changes whenever the packer or the engine does, which invalidates all packages. The packer is identified by a hash of its
    /// sources (see pack.csproj), because its assembly also changes with the public API of the game.
    /// </summary>
    public static string CodeStamp { get; } = $"{SourceHash()}.{StampOf(typeof(Package).Assembly)}";

    public static string ProgramVersion { get; } = typeof(AllContent).Assembly.GetName().Version!.ToString(2);

    public static List<Recipe> Plan(ContentFolder content) =>
        [.. UniqueNames.Enforce(importers.SelectMany(importer => importer.Plan(content)))];

    /// <summary>
    /// Packs the changed files of the nearest content folder, logs any errors and returns the asset locations. A published
    /// program uses the packages that shipped with it, even inside a checkout.
    /// </summary>
    /// <param name="edit">Makes the game read the content folder directly, so that it picks up changes while running.</param>
    public static AssetLocations Prepare(bool edit = false)
    {
        var isPublished = Directory.Exists(Path.Combine(AppContext.BaseDirectory, "packages"));
        if (isPublished || FindFolder() is not { } content) return AssetLocations.Shipped;
        if (!edit) PackAndLogErrors();
        var packages = Path.Combine(PackagesOf(content), ResourceFiles.Platform);
        return new AssetLocations(packages, content, edit ? new ContentSource(content) : null, Rebuild);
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
        AggregateException all => string.Join('\n', all.InnerExceptions.Select(inner => Describe(recipe, inner)).Distinct()),
        TemplateException => error.Message,
        FormatException or InvalidDataException or NotSupportedException => $"content/{recipe.Files[0]}: {error.Message}",
        _ => $"content/{recipe.Files[0]}: {error}",
    };

    public static string RequireFolder() => FindFolder() ?? throw new DirectoryNotFoundException("There is no content folder");

    static void Rebuild(string package)
    {
        Log.Warning($"{package} is damaged and is packed again.");
        File.Delete(package);
        PackAndLogErrors();
    }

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

    /// <summary>The packer's output folder for a content folder.</summary>
    public static string PackagesOf(string content) => Path.Combine(Path.GetDirectoryName(content)!, "packages");

    internal static string StampOf(Assembly assembly) => assembly.ManifestModule.ModuleVersionId.ToString("N");

    static string? SourceHash() => typeof(AllContent).Assembly
        .GetCustomAttributes<AssemblyMetadataAttribute>().Single(each => each.Key == "SourceHash").Value;
}
