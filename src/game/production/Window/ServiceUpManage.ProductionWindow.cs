namespace Quarnel;

// The HUD's way to the production window.
public sealed partial class ServiceUpManage
{
    public Production_New? production_New => Production_New.Instance;

    public bool isProduction_New => production_New != null;

    public bool IsRecipeListOpen => production_New is { recipeList.IsOpen: true };

    /// <summary>Flies to the production view.</summary>
    public void ProductionPageInit() => CameraController.Instance.EnterProduct();

    /// <inheritdoc cref="Production_New.Open"/>
    public void CreateProduction_NewObj(int areaId, string sAreaName) => Production_New.Open(this, areaId, sAreaName);

    /// <inheritdoc cref="Production_New.OpenUI"/>
    public void OpenProductionPanel(int panel) => production_New?.OpenUI(panel);

    public void ShowDiningRoomUpgrade() => production_New?.DiningRoomUpgradeUI();

    /// <summary>Closes the production window; the caller switches the camera.</summary>
    public void DestroyProductionWindow() => production_New?.Close();

    /// <summary>Lets the open production window show every control that the player has unlocked.</summary>
    public void RestoreProductionControls() => production_New?.controls.RevealAll();
}
