using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>The font for all texts. It ships with the packer, not in the content folder.</summary>
public sealed class DefaultFontImporter : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) =>
        [new("fonts/inter", [], [("font", "Inter")], _ => new Package("fonts/inter").Add("Inter", FontImporter.ImportInter()))];
}
