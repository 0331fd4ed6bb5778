/*
 * Shows one manager's offer and sends the request to hire. GetManagerProperty fills the fixed
 * texts once, while Update reads the hired state and the affordability again on each call, so the
 * card follows a purchase or a change in diamonds by itself.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The offer of one general manager, as a card inside another window.</summary>
public sealed class HiringManagersItem : Component, IUpdate
{
    public Image managerIco = null!;
    public Label titleText = null!, nameText = null!, sloganText = null!, effectText = null!, costText = null!;
    public Button employButton = null!;
    public SceneObject hasHiredRt = null!;

    ManagerOffer manager;

    /// <summary>Only the card in an event prompt leads to the shop when diamonds are short.</summary>
    bool isGotoShop;

    public void GetManagerProperty(ManagerOffer manager)
    {
        this.manager = manager;
        // Looked up once, when the card is filled; a prompt that opens or closes later does not
        // change it.
        isGotoShop = Windows.Find<PromptDialogBox>() != null;
        managerIco.ShowSprite(manager.Icon);
        titleText.Text = manager.Title;
        nameText.Text = manager.Name;
        sloganText.Text = manager.Slogan;
        effectText.Text = manager.Effect;
        costText.Text = Format.Number(manager.Price);
        employButton.Clicked = EmployOnClick;
    }

    public void Update()
    {
        employButton.Object.SetActive(!manager.IsHired);
        // Outside a prompt the button locks when diamonds are short, so the way to the shop in
        // EmployOnClick is meant for cards in a prompt.
        employButton.Interactable = isGotoShop || manager.IsAffordable;
        hasHiredRt.SetActive(manager.IsHired);
    }

    void EmployOnClick()
    {
        if (manager.IsAffordable)
        {
            Requests.Send(this, manager.Request);
            return;
        }
        Object.GetAbove<Window>()?.Dismiss();
        Hud.GotoShopToDiamondsItem();
    }
}
