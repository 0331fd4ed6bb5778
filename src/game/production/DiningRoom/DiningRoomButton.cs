using Quarnel.Engine;

namespace Quarnel;

/// <summary>The button that opens the dining room's upgrade. Its bar shows how much of the next price the player has.</summary>
public sealed class DiningRoomButton : ProductionPart
{
    public Image diningRoomUpgradeIma = null!;
    public Label levelText = null!, captionText = null!;
    public SceneObject levelPill = null!;

    /// <summary>Shown while the next level is affordable.</summary>
    public SceneObject upgradeTip = null!;

    /// <summary>The price of the next level; null at the highest level.</summary>
    long? price_U;

    public override void Refresh()
    {
        var level = Player.GetProductionAreaMaxLevel();
        var levels = DiningRoomInfo.OfCurrentMap();
        price_U = level + 1 < levels.Count ? levels[level + 1].price : null;
        levelText.Text = Format.Text("diningLevel", level);
        captionText.Text = Format.Text(price_U == null ? "kitchenTopLevel" : "kitchenUpgrade");
        levelPill.SetActive(level > 0);
    }

    public override void Tick(float seconds)
    {
        diningRoomUpgradeIma.FillAmount = price_U > 0 ? (float)Hud.CurGreenBackSum / price_U.Value : 1;
        upgradeTip.SetActive(price_U <= Hud.CurGreenBackSum);
    }

    protected override void SetUp() => Get<Button>()!.Clicked = () =>
    {
        Owner.diningRoomUpgradeTra.Open();
        AdvanceTutorial();
    };
}
