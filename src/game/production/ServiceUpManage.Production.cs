namespace Quarnel;

// The openers of the production, order and warehouse windows.
public sealed partial class ServiceUpManage
{
    /// <summary>Whether the production window is open.</summary>
    public bool isProduction_New => false; // NotBuiltYet

    /// <summary>Whether the production window shows its recipe list.</summary>
    public bool IsRecipeListOpen => false; // NotBuiltYet

    /// <summary>Flies to the production view.</summary>
    public void ProductionPageInit() => CameraController.Instance.EnterProduct();

    public void OrderInterfaceInit(string materialsId) => NotBuiltYet();

    public void WarehouseInterfaceInit() => NotBuiltYet();

    /// <summary>Opens the raffle (1) or the recipe list (2) of the open production window.</summary>
    public void OpenProductionPanel(int panel) => NotBuiltYet();

    /// <summary>Opens the upgrade panel of the open production window.</summary>
    public void ShowDiningRoomUpgrade() => NotBuiltYet();

    /// <summary>Destroys the production window at once; the caller switches the camera.</summary>
    public void DestroyProductionWindow() => NotBuiltYet();

    /// <summary>Lets the open production window show the controls that the tutorial has unlocked.</summary>
    public void RestoreProductionControls() => NotBuiltYet();

    [HudAction("ProductionButton")]
    static void ToggleProductionView(ServiceUpManage hud) // NotBuiltYet
    {
        if (CameraController.Instance.IsProductionAreaCamera()) CameraController.Instance.ChangeCamera(CameraType.Main);
        else hud.ProductionPageInit();
    }
}
