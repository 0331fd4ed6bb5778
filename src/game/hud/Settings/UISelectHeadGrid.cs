/*
 * Draws one portrait cell and hands its tap to the callback from the window.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One portrait of <see cref="UISelectHead"/>.</summary>
public sealed class UISelectHeadGrid : Component
{
    public Image headImg = null!;
    public SceneObject isSelectImg = null!;

    public void InitGrid(string headId, bool isSelected, Action onTap)
    {
        // Names count from 1: id "0" gives "HeadGrid1".
        Object.Name = $"HeadGrid{headId.ToInt() + 1}";
        headImg.Sprite = Heads.SpriteOf(headId) ?? headImg.Sprite;
        isSelectImg.SetActive(isSelected);
        Get<Button>()!.Clicked = onTap;
    }
}
