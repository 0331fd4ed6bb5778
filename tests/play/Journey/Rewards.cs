/*
 * Claims one sort of reward per call, in a fixed order: sign-in, pass levels, daily tasks. TryDo
 * decides from the game's data alone and opens a window only when something is waiting there, so a
 * call that returns false has tapped nothing.
 */
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Collects what the red dots announce: the sign-in, levels of the pass and daily tasks.</summary>
sealed class Rewards(Persona persona) : Chore(persona)
{
    static bool IsClaimable(PassLevel level) => level.State == ClaimState.Claimable;

    public override bool TryDo()
    {
        // The zoo's HUD has none of these buttons.
        if (Player.IsAnimalMap) return false;
        if (Player is { SignIn_current: false, SignIn_JinDu: < 7 }) SignIn();
        else if (PassLevel.OfMap(Player.m_mapId).Exists(IsClaimable)) ClaimPassLevels();
        else if (DailyTasks.HasReward && !Map.IsActivityScene) ClaimDailyTasks();
        else return false;
        return true;
    }

    void SignIn()
    {
        Hands.Tap(Navigator.OpenFromHud<DailyLogIn>("dailyLogInBtn").getBtn);
        Hands.Await(() => Windows.Find<DailyLogIn>() == null, "the sign-in to close");
    }

    void ClaimPassLevels()
    {
        var pass = Navigator.OpenFromHud<TrafficPermitInterface>("experienceLevelIcoBtn");
        // The claimable rows are listed before the first tap, since each claim changes the state
        // that the filter reads.
        foreach (var row in pass.Object.GetAllBelow<TrafficPermitItem>().FindAll(row => IsClaimable(row.Level)))
        {
            Hands.Tap(row.prizeTile);
            Hands.Tap("SuccessReceivePage/OkButton");
        }
    }

    void ClaimDailyTasks()
    {
        var window = Navigator.OpenFromHud<TaskManagement>("TaskButton");
        if (window.curIndex != TaskTab.Daily) Hands.Tap(window.labelPageBut[(int)TaskTab.Daily]);
        var pane = window.everyDataTaskPane;
        // The tasks are fixed up front for the same reason, but each row is looked up anew by its
        // id just before its tap.
        foreach (var task in DailyTasks.All.Where(task => task.State == ClaimState.Claimable).ToList())
            Hands.Tap(pane.Object.GetAllBelow<TaskMessageItem>().First(row => row.GetId == task.Id).getButton);
        // Checked after the claims, so it sees the progress they have made.
        if (DailyTasks.CanOpenChest) Hands.Tap(pane.energyProgressIcoBut);
    }
}
