using Quarnel.Engine;

namespace Quarnel;

/// <summary>The mark of one level on the dining room's progress bar.</summary>
public sealed class LevelLamp : Component
{
    public Image icon = null!;
    public Label levelText = null!;
    public SceneObject glow = null!, selection = null!;

    /// <summary>A level that is not reached yet shows the furniture that it adds, if any.</summary>
    public void Show(DiningRoomInfo previous, DiningRoomInfo level, int reachedLevel, bool isSelected, Action onTap)
    {
        var furniture = level.cooktop_num > previous.cooktop_num ? level.prop_2
            : level.chair_num > previous.chair_num ? level.prop_1
            : null;
        var isReached = level.lv <= reachedLevel;
        var isNext = level.lv == reachedLevel + 1;
        Object.Name = $"{level.lv}";
        icon.Sprite = FindSprite(
            isReached ? "level_lamp_reached" : furniture ?? (isNext ? "level_lamp_lit" : "level_lamp_dark"));
        glow.SetActive(!isReached && (isNext || furniture != null));
        selection.SetActive(isSelected);
        levelText.Text = $"{level.lv}";
        Get<Button>()!.Clicked = onTap;
    }
}
