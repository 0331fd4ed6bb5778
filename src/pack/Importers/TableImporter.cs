/*
 * Declares the table, behaviour and interface text files as the inputs of a single recipe, whose
 * build step then loads the tables from the content root.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Rules.Generation;

namespace Quarnel.Pack.Importers;

/// <summary>Packs all configuration tables into one asset.</summary>
public sealed class TableImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content)
    {
        var (chainFolder, chainExtension) = BehaviourTables.Sources;
        string[] files =
        [
            .. content.Files("tables", ".tsv"), .. content.Files(chainFolder, chainExtension),
            .. content.Files(UITextTable.Folder, ".tsv"),
        ];
        if (files.Length == 0) yield break;
        var path = ExcelData.AssetName.ToLowerInvariant();
        yield return new(path, files, [("tables", ExcelData.AssetName)], sources =>
        {
            // The loader receives just the root folder, so what its result depends on must be
            // declared separately, here and in the file list.
            sources.Add(ContentFolder.RulesCode);
            return new Package(path).Add(ExcelData.AssetName, GameTables.Load(content.Root));
        });
    }
}
