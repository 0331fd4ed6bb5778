using Quarnel.Engine;

namespace Quarnel.Pack.Importers;

/// <summary>The font of all texts. It comes with the packer and not from the content folder.</summary>
public sealed class FontRecipe : IImporter
{
    public IEnumerable<Recipe> Plan(ContentFolder content) =>
        [new("fonts/inter", [], [("font", "Inter")], _ => new Package("fonts/inter").Add("Inter", FontImporter.ImportInter()))];
}
