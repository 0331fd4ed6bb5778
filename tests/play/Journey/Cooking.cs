/*
 * Journey offers this chore its turn through TryDo, which declines until the next visit is due and
 * otherwise stays in the production view for a set time. Each pass of its loop reads the client's
 * state anew and takes one action, in a fixed order of preference. An action that gets no result
 * throws a MishapException, which ends the visit and is counted by Journey.
 */
using Manager;
using Quarnel.Engine;
using Quarnel.Pace;
using Quarnel.Rules;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Spends the habitual share of the time in the production view: money, energy balls, the wheel and recipes.</summary>
sealed class Cooking(Persona persona) : Chore(persona)
{
    /// <summary>Now and then the player waits for the offer of bigger prizes, which comes after three minutes.</summary>
    const float LongStaySeconds = 200, HoursBetweenLongStays = 1;

    const float StaySeconds = 45, QuickTapSeconds = 0.25f, SpinSeconds = 15;

    /// <summary>
    /// The first visit is due at once, because nextVisit starts at the earliest date.
    /// </summary>
    DateTime nextVisit, nextLongStay = persona.Game.Now.AddHours(HoursBetweenLongStays);

    public override bool TryDo()
    {
        if (Kitchen == null || Game.Now < nextVisit) return false;
        var start = Game.Now;
        // Counted from the start of the stay: at a share of 0.1, the next visit is due 450 seconds
        // after this one began. It is set before any gesture, so a visit cut short by a mishap is
        // not repeated at once. The share must be above zero.
        nextVisit = start.AddSeconds(StaySeconds / Habits.KitchenShare);
        var isLong = start >= nextLongStay;
        if (isLong) nextLongStay = start.AddHours(HoursBetweenLongStays);
        while (Game.Now < start.AddSeconds(isLong ? LongStaySeconds : StaySeconds))
        {
            var view = Navigator.ShowKitchen();
            if (Collectible() is { } found) Hands.Tap(found.Object, QuickTapSeconds);
            else if (view.Recipes.Next is { } recipe && (recipe.HasAllPages || BuysPages(recipe))) Learn(recipe);
            else if (view.RaffleUpBtn.Object.IsActive) TakeBiggerPrizes(view);
            else if (view.RaffleStatus.CanDraw) Spin(view);
            else Game.Skip(1);
        }
        return true;
    }

    /// <summary>
    /// Money comes before energy balls. What a finger cannot reach is passed over here, since Tap
    /// would wait for it and then fail.
    /// </summary>
    static Transform? Collectible() =>
        Hud.Transform.Children.Where(child => child.Object is { Name: "ProductEnergyBall(Clone)", IsActive: true })
            .Prepend(AIFactory.Instance.GetDropMoney()).FirstOrDefault(found => found != null && Hands.CanReach(found.Object));

    /// <summary>
    /// Pages are bought only while the main task counts recipes. With 3 of 5 pages held, the habits
    /// weigh the price of 2 against the diamonds owned.
    /// </summary>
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

    void TakeBiggerPrizes(Production_New view)
    {
        Hands.Tap(view.RaffleUpBtn);
        var offer = view.RaffleUpUITra;
        var isPaid = Habits.PaysForPrizes(Tables.Cost(CostRow.MultiplierPrice), Player.m_diamondNum);
        Hands.Tap(isPaid ? offer.fiveReward : offer.doubleReward);
        Navigator.SitThroughAd();
        Hands.Await(() => view.RaffleStatus.Latest.RaisedDraws > 0, "the raised spins");
    }

    /// <summary>
    /// A spin gets 15 seconds, because the default patience of Await is only 4.
    /// </summary>
    void Spin(Production_New view)
    {
        Hands.Tap("RaffleJinDu");
        Hands.Tap("Raffle/ChouJiang");
        Hands.Await(() => !view.RaffleStatus.IsDrawing, "the wheel to stop", SpinSeconds);
    }
}
