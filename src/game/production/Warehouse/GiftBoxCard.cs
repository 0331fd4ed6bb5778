/*
 * Draws a gift box as locked, chosen or plain, and celebrates when a redraw finds it newly
 * unlocked. The card stores no lock state: the lock icon left by the previous Show serves as its
 * memory.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One of the gift boxes that the player can choose from.</summary>
public sealed class GiftBoxCard : Component
{
    const float UnlockSeconds = 0.3f, UnlockPunch = 0.25f;

    public Image giftIco = null!;
    public Label giftNameTex = null!, heldText = null!;
    public SceneObject lockIcon = null!, effJiesuokuangTf = null!;

    public void Show(GiftBoxRecipe box, bool isSelected, Action onTap)
    {
        var isLocked = box.unLockType != GiftBoxLock.Unlocked;
        // Has to run before lockIcon is set below, while the icon still holds the old state. The
        // next Show finds it hidden, so the effects play once per unlock.
        if (lockIcon.ActiveSelf && !isLocked) UnlockStateReturn();
        Get<Image>()!.Skin = FindSkin(isLocked ? "lockedCard" : isSelected ? "chosenCard" : "plainCard");
        giftIco.Sprite = box.Recipe.Product.Icon;
        giftIco.Object.SetGray(isLocked);
        giftNameTex.Text = box.Recipe.name;
        heldText.Text = Format.Text("mallStock", Format.Abbreviated(box.Recipe.Product.Held));
        lockIcon.SetActive(isLocked);
        effJiesuokuangTf.SetActive(isSelected);
        Get<Button>()!.Clicked = onTap;
    }

    void UnlockStateReturn()
    {
        Cues.Play("newSlotSound");
        giftIco.Transform.PunchScale(new(UnlockPunch), UnlockSeconds);
        OneShotEffects.Play("EFF_goods_unlock", giftIco.Transform, seconds: 1);
    }
}
