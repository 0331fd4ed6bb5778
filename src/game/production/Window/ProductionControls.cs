using Quarnel.Engine;

namespace Quarnel;

/// <summary>The controls that the tutorial reveals one by one, numbered as its steps number them.</summary>
public enum ProductionControl { Rocket = 1, Warehouse, Employee, Close, Energy, Recipes, DiningRoom }

/// <summary>Decides which controls the window shows, and handles the buttons that lead out of it.</summary>
public sealed class ProductionControls : ProductionPart
{
    static readonly ProductionControl[] all = Enum.GetValues<ProductionControl>();

    public Button warehouseButton = null!, employeeButton = null!, closeTra = null!;

    readonly HashSet<ProductionControl> revealed = [];

    /// <summary>Shows a control if the player has unlocked it.</summary>
    public void Reveal(ProductionControl control)
    {
        if (IsUnlocked(control)) revealed.Add(control);
        Apply();
    }

    public void RevealAll()
    {
        foreach (var control in all)
            if (IsUnlocked(control))
                revealed.Add(control);
        Apply();
    }

    /// <summary>Outside the forced tutorial, a control appears as soon as a task unlocks it.</summary>
    public override void Tick(float seconds)
    {
        if (Player.IsForceTutorial) Reveal(ProductionControl.Rocket);
        else RevealAll();
    }

    protected override void SetUp()
    {
        warehouseButton.Clicked = Hud.WarehouseInterfaceInit;
        employeeButton.Clicked = OpenAreaPage;
        closeTra.Clicked = Leave;
        RevealAll();
        if (Player.IsForceTutorial) revealed.Remove(ProductionControl.Employee);
        if (Player.IsForceTutorial && Player.GetProductionAreaMaxLevel() == 0) revealed.Remove(ProductionControl.DiningRoom);
        Apply();
    }

    /// <summary>Only the forced tutorial may keep the player from leaving.</summary>
    static bool IsUnlocked(ProductionControl control) => control switch
    {
        ProductionControl.Rocket => Player.ModuleActive(ModuleType.SpeedUp),
        ProductionControl.Warehouse => Hud.isThreeLvUnlock,
        ProductionControl.Close => Player.ModuleActive(ModuleType.Hotel) || !Player.IsForceTutorial,
        ProductionControl.Energy => Player.ModuleActive(ModuleType.EnergyBall),
        ProductionControl.Recipes => Player.ModuleActive(ModuleType.Recipe),
        _ => true,
    };

    void Apply()
    {
        Show(ProductionControl.Warehouse, warehouseButton);
        Show(ProductionControl.Employee, employeeButton);
        Show(ProductionControl.Close, closeTra);
        Show(ProductionControl.Energy, Owner.energyButton);
        Show(ProductionControl.DiningRoom, Owner.diningRoomUpgradeBtn);
        Show(ProductionControl.Recipes, Owner.fabricateBtn, !Owner.recipeList.IsUnfolded);
        Show(ProductionControl.Rocket, Owner.rocketsStepUpBtn, !Owner.rocketsStepUpBtn.Engine.isAutomaticJiaSu);
    }

    void Show(ProductionControl control, Component button, bool hasRoom = true) =>
        button.Object.SetActive(hasRoom && revealed.Contains(control));

    void OpenAreaPage()
    {
        if (!Hud.isKeyDown || CameraController.Instance.m_movingToTarget) return;
        Hud.GoodsPropertyInit(Owner.curAreaName);
    }

    void Leave()
    {
        Cues.PlayMenu(isOpen: false);
        Owner.CloseUI();
    }
}
