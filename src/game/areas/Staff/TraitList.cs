using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The traits of a person, or a note that there are none.</summary>
public sealed class TraitList : Component
{
    public SceneObject noAttributesRt = null!;

    public void Show(StaffMember person)
    {
        var rows = Transform.ShowRows(person.Traits, (TraitRow row, RowData trait) => row.Show(trait));
        noAttributesRt.SetActive(rows.Count == 0);
    }
}

public sealed class TraitRow : Component
{
    public Image icon = null!;
    public Label titleText = null!, descriptionText = null!;

    /// <param name="trait">A row of "StaffAttributesFacade".</param>
    public void Show(RowData trait)
    {
        icon.ShowSprite(trait.GetValue("attributes_icon"));
        titleText.Text = trait.Localized("title_");
        descriptionText.Text = trait.Localized("decs_");
    }
}
