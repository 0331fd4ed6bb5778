/*
 * Fills one list row from a region and binds its controls to that same region. The rule toggle
 * writes directly into the MeshData, with no separate apply step, while a click on the row is left
 * to the caller's onChosen.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A region in the region editor's list.</summary>
public sealed class RegionRow : Component
{
    public Image swatch = null!;
    public Label nameText = null!, sizeText = null!, itemsText = null!;
    public SceneObject lockIcon = null!;
    public Toggle isRule = null!;

    public void Show(MeshData region, Color color, bool startsLocked, IEnumerable<Model> facilities, Action onChosen)
    {
        Object.Name = nameText.Text = region.saveName;
        swatch.Color = color;
        lockIcon.SetActive(startsLocked);
        sizeText.Text = Format.Text("editorRegionSize", region.levelId, region.areaMeshData.Count);
        itemsText.Text = string.Join(", ",
            facilities.Select(item => Format.Text("editorRegionItem", EditorChoice.Of(item).Name, item.ModelLevel)));
        // A region without facilities joins to an empty string, and its label is then switched
        // off.
        itemsText.Object.SetActive(itemsText.Text != "");
        isRule.Set(region.isRule);
        isRule.Changed = isOn => region.isRule = isOn;
        Get<Button>()!.Clicked = onChosen;
    }
}
