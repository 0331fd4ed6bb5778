using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>A control or panel of the production window. The window runs it whether it is shown or not.</summary>
public abstract class ProductionPart : Component
{
    protected Production_New Owner { get; private set; } = null!;

    /// <summary>Draws the part from the player state.</summary>
    public virtual void Refresh() { }

    /// <summary>Runs every frame.</summary>
    public virtual void Tick(float seconds) { }

    /// <summary>Runs when the player leaves the production view, but not when the level is unloaded.</summary>
    public virtual void OnWindowClosing() { }

    internal void Attach(Production_New window)
    {
        Owner = window;
        SetUp();
    }

    /// <summary>Sets button actions and subscribes to messages.</summary>
    protected virtual void SetUp() { }

    protected static void AdvanceTutorial() => TutorialManager.Notify(Msg.TutorialNext);

    /// <summary>Returns false, and opens the shop, if the player has too few diamonds.</summary>
    protected static bool CanPayDiamonds(long price)
    {
        if (Hud.CurDiamondSum >= price) return true;
        Hud.GotoShopToDiamondsItem();
        return false;
    }
}

/// <summary>A part that covers the production view until it is dismissed.</summary>
public abstract class ProductionPanel : ProductionPart, IDismissible
{
    public bool IsShown => Object.ActiveSelf;

    public virtual void Open()
    {
        if (IsShown) return;
        Cues.PlayMenu(isOpen: true);
        Object.SetActive(true);
        Refresh();
    }

    /// <summary>Hides the panel without a sound or a message.</summary>
    public virtual void Hide() => Object.SetActive(false);

    public virtual void Dismiss()
    {
        Cues.PlayMenu(isOpen: false);
        Hide();
    }
}
