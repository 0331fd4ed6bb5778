using Quarnel.Engine;

namespace Quarnel;

// What the cooks, the HUD, the tasks and the tutorial read and call on the window's parts.
public sealed partial class Production_New
{
    const int RafflePanelIndex = 1, RecipePanelIndex = 2;

    /// <inheritdoc cref="RocketEngine.IsOn"/>
    public bool isJiaSu => rocketsStepUpBtn.Engine.IsOn;

    /// <inheritdoc cref="RocketEngine.IsBoosting"/>
    public bool isJiaSuEx => rocketsStepUpBtn.Engine.IsBoosting;

    /// <summary>Seconds of double earnings left.</summary>
    public float timeDoubleEarnings => DoubleEarnings.SecondsLeft;

    /// <summary>Where energy balls fly to. Its parent is the button that opens the wheel.</summary>
    public Transform JinDuQiu => energyButton.JinDuQiu;

    /// <inheritdoc cref="RecipeBook.ByKey"/>
    public IReadOnlyDictionary<string, Production_Recipe> production_Recipe => Recipes.ByKey;

    /// <summary>The area's day staff.</summary>
    public int areaEmployeeCount => Player.GetRegion(curAreaName)?.m_dayEmployeeNum ?? 0;

    /// <summary>Opens the wheel (1) or the recipe list (2).</summary>
    public void OpenUI(int index)
    {
        if (index == RafflePanelIndex) RaffleGroup.Open();
        else if (index == RecipePanelIndex) recipeList.Open();
    }

    /// <summary>Reveals one control for the tutorial; see <see cref="ProductionControl"/>.</summary>
    public void WeakGuideUISetActive(int index) => controls.Reveal((ProductionControl)index);

    /// <summary>Collects one energy ball.</summary>
    public void LingQuLingGanQiu() => RaffleStatus.Send(RaffleRequest.CatchBall, flag: 1);

    /// <summary>Stops the rocket if the player has started it.</summary>
    public void StopStepUp() => rocketsStepUpBtn.Engine.Stop();

    /// <summary>Selects the recipe for this product, and opens its details unless <paramref name="IsTutorialGet"/>.</summary>
    public void FormulaForDetailsUI(int itemId, bool IsTutorialGet) =>
        recipeDetails.Select(Recipes.ByKey[$"{itemId}"], opens: !IsTutorialGet);

    public void DiningRoomUpgradeUI() => diningRoomUpgradeTra.Open();

    /// <summary>Whether no panel covers the rocket button.</summary>
    public bool IsRocketsStepUp() => !IsPanelShown;
}
