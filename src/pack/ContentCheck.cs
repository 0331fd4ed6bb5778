using System.Reflection;
using Quarnel.Engine;
using Quarnel.Game;
using Quarnel.Pack.Check;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using Quarnel.Server;

namespace Quarnel.Pack;

/// <summary>Validates the whole content folder and reports each error with its location.</summary>
public static class ContentCheck
{
    /// <summary>The code that reads the tables.</summary>
    static readonly Assembly[] code = [typeof(GameClient).Assembly, typeof(GameServer).Assembly, typeof(ExcelData).Assembly];

    /// <summary>Prints the errors and returns the process exit code.</summary>
    public static int Run()
    {
        var content = AllContent.RequireFolder();
        var errors = Assets(content, AllContent.PackagesOf(content)).ToList();
        errors.AddRange(Code(AllContent.PackagesOf(content), typeof(GameClient).Assembly));
        try
        {
            var findings = DataCheck.Run(content);
            errors.AddRange([.. Layouts(content), .. findings.Problems, .. TableUses(content)]);
        }
        catch (FormatException error)
        {
            errors.Add($"The tables and maps cannot be checked: {error.Message}");
        }
        errors = [.. errors.Distinct()];
        foreach (var error in errors) Console.WriteLine(error);
        Console.WriteLine(errors.Count == 0 ? "No errors found" : $"{errors.Count} errors");
        return errors.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Packs what has changed, then reports files that cannot be imported, names that are defined twice, and errors in templates.
    /// </summary>
    public static IReadOnlyList<string> Assets(string contentFolder, string outputFolder)
    {
        var report = new Packer(contentFolder, outputFolder).Run();
        return [.. report.Errors.Union(new TemplateCheck(new ContentFolder(contentFolder), new(outputFolder)).Errors())];
    }

    /// <summary>Reports the assets and texts that the code names and that the packed content lacks.</summary>
    public static IReadOnlyList<string> Code(string outputFolder, Assembly code) =>
        [.. new CodeCheck(code, new PackedAssets(outputFolder)).Errors()];

    /// <summary>Reports tables and columns that do not exist but that client, server or shared rules read.</summary>
    public static IReadOnlyList<string> TableUses(string contentFolder)
    {
        var tables = GameTables.Load(contentFolder);
        foreach (var table in ExcelData.ReadFolder(Path.Combine(contentFolder, "tables", "world")).tables) tables.Add(table);
        return [.. code.SelectMany(assembly => new TableUseCheck(assembly, tables).Errors())];
    }

    /// <summary>Reports violations of the map layout rules.</summary>
    public static IReadOnlyList<string> Layouts(string contentFolder)
    {
        var content = new ContentFolder(contentFolder);
        var tables = GameTables.Load(contentFolder);
        return [.. content.Files("layouts", ".xml").Where(LayoutBuilder.IsMap).AsParallel().AsOrdered().SelectMany(Check)];

        IReadOnlyList<string> Check(string file)
        {
            try
            {
                using var map = FurnishedMap.Build(file, content, tables);
                return LayoutRules.Check(map, tables);
            }
            catch (Exception error) when (error is TemplateException or FormatException)
            {
                return [error.Message];
            }
        }
    }
}
