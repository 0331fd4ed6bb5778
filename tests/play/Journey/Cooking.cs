using Manager;
using Quarnel.Engine;
using Quarnel.Pace;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Spends the habitual share of the time in the production view: money, energy balls, the wheel and recipes.</summary>
sealed class Cooking(Persona persona) : Chore(persona)
{
    const float StaySeconds = 45, QuickTapSeconds = 0.25f, SpinSeconds = 15;

    DateTime nextVisit;

    public override bool TryDo()
    {
        if (Kitchen == null || Game.Now < nextVisit) return false;
        var start = Game.Now;
        nextVisit = start.AddSeconds(StaySeconds / Habits.KitchenShare);
        while (Game.Now < start.AddSeconds(StaySeconds))
        {
            var view = Navigator.ShowKitchen();
            if (Collectible() is { } found) Hands.Tap(found.Object, QuickTapSeconds);
            else if (view.Recipes.Next is { } recipe && (recipe.HasAllPages || BuysPages(recipe))) Learn(recipe);
            else if (view.RaffleStatus.CanDraw) Spin(view);
            else Game.Skip(1);
        }
        return true;
    }

    static Transform? Collectible() =>
        Hud.Transform.Children.Where(child => child.Object is { Name: "ProductEnergyBall(Clone)", IsActive: true })
            .Prepend(AIFactory.Instance.GetDropMoney()).FirstOrDefault(found => found != null && Hands.CanReach(found.Object));

    bool BuysPages(Production_Recipe recipe) => Goal == Counting(Counter.Recipes) && Habits.PaysForPages(
        ExcelDataHelper.Instance.Economy.MissingFragmentsPrice(recipe.suiPianCount - recipe.Pages.Held), Player.m_diamondNum);

    void Learn(Production_Recipe recipe)
    {
        Hands.Tap("FabricateBtn");
        Hands.Tap($"Recipe/Content/{recipe.product}");
        var details = Production_New.Instance!.recipeDetails;
        Hands.Tap(recipe.HasAllPages ? details.getBtn : details.zuanBtn);
        Hands.Await(() => recipe.isHave, $"the recipe {recipe.name_Recipe}");
    }

    void Spin(Production_New view)
    {
        Hands.Tap("RaffleJinDu");
        Hands.Tap("Raffle/ChouJiang");
        Hands.Await(() => !view.RaffleStatus.IsDrawing, "the wheel to stop", SpinSeconds);
    }
}
