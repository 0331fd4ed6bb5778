/*
 * Draws one map as a tab for the dispatch page. A locked map is grayed, shows its lock and cannot
 * be tapped.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A map's tab on the dispatch page.</summary>
public sealed class DispatchMapTab : Component
{
    public Image picture = null!;
    public Label nameText = null!;
    public SceneObject selection = null!, sceneLock = null!;

    /// <param name="map">The row of "Scene".</param>
    public void Show(RowData map, bool isSelected, Action onSelect)
    {
        var isUnlocked = Player.GetMapData(map.id).IsUnLock;
        Object.Name = $"Scene{map.id}";
        picture.ShowSprite(map.Text("map_icon"));
        picture.Object.SetGray(!isUnlocked);
        nameText.Text = NameOf(map.Text("mapData"));
        selection.SetActive(isSelected);
        sceneLock.SetActive(!isUnlocked);
        Get<Button>()!.Interactable = isUnlocked;
        // The page passes a callback that selects this map and redraws the board, so a tap leads
        // to another Show.
        Get<Button>()!.Clicked = onSelect;
    }
}
