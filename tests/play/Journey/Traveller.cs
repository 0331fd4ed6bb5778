/*
 * Decides which maps can be visited and how much attention each deserves, and travels between
 * them. GoTo chooses the route by the current map and the target, which can take several legs,
 * since the zoo is entered from a hotel with enough stars. Each leg ends in Depart, which taps and
 * then waits in Arrive, so the next leg starts from a loaded map.
 */
using Manager;
using Quarnel.Engine;
using Quarnel.Pace;
using static Quarnel.GameContext;
using static Quarnel.ServiceUpManage;

namespace Quarnel.Play;

/// <summary>Knows which maps are open to the player, and gets there through the windows.</summary>
sealed class Traveller(Persona persona)
{
    public const int Zoo = 101, Casino = 102;

    const float LoadSeconds = 60, SettleSeconds = 1.5f;

    static readonly int[] hotels = [1, 2, 4, 5];

    readonly Hands hands = persona.Hands;
    readonly Navigator navigator = persona.Navigator;

    public static int CurrentMap => int.Parse(Player.m_mapId);

    public static IEnumerable<int> OpenMaps
    {
        get
        {
            var stars = Array.ConvertAll(hotels, map => Player.GetMapData($"{map}").StarNum);
            var economy = ExcelDataHelper.Instance.Economy;
            // Hotels open by the stars of all hotels together, the zoo by those of the best one.
            // With 3, 2, 0 and 0 stars, a hotel that asks for 5 is open, but a zoo that asks for 5
            // is not.
            foreach (var map in hotels.Where(map => stars.Sum() >= economy.StarsToOpen(map))) yield return map;
            if (stars.Max() >= economy.StarsToOpen(Zoo)) yield return Zoo;
            if (instance!.ActivitySchedule.Stage is ActivityStage.NOSCENE or ActivityStage.OPEN) yield return Casino;
        }
    }

    public static double AttentionFor(int map)
    {
        // A map without a list of finished tasks counts as having claimed none.
        var claimed = Player.GetMapData($"{map}").FinishTasks?.Count ?? 0;
        var tasks = Tables.Rows("SceneTask", "scene_id", map).Count;
        return Habits.AttentionFor(isActivity: map == Casino, hasTasks: claimed < tasks);
    }

    public void GoTo(int map)
    {
        if (map == CurrentMap) return;
        if (CurrentMap == Zoo) LeaveZoo();
        // CurrentMap is read again from here on, because leaving the zoo has changed it and may
        // already have led to the target.
        if (map == Zoo) EnterZoo();
        else if (map == Casino) EnterCasino();
        else if (map != CurrentMap) UseMapWindow(map);
    }

    /// <summary>Waits until the level that is loading is shown.</summary>
    public void Arrive()
    {
        var game = persona.Game;
        game.WaitForMessage(Msg.LoadingMapFinish, LoadSeconds);
        game.Skip(SettleSeconds);
        game.WaitUntil(() => !game.IsOpen<LevelCover>(), description: "the loading screen to fade");
    }

    void UseMapWindow(int map)
    {
        var window = navigator.OpenFromHud<SelectMapProperty>("SelectMapButton");
        var tile = window.Object.GetAllBelow<SelectMapItem>().First(tile => tile.Name == $"Map{map}");
        // A map not yet opened shows its opening button, which then takes the place of the select
        // button.
        Depart(tile.openUpButton.Object.IsActive ? tile.openUpButton : tile.selectButton);
    }

    /// <summary>The way to the zoo leads through the staff cards of a hotel with enough stars.</summary>
    void EnterZoo()
    {
        var stars = ExcelDataHelper.Instance.Economy.StarsToOpen(Zoo);
        // The casino has no way to the zoo, and neither has a hotel with too few stars, so the
        // first hotel with enough is visited before.
        if (CurrentMap == Casino || Map.StarNum < stars)
            UseMapWindow(hotels.First(map => Player.GetMapData($"{map}").StarNum >= stars));
        Depart(navigator.OpenFromHud<CardPage>("ContributingStaffButton").enterAnimal_ParadiseBtn);
    }

    void LeaveZoo()
    {
        navigator.ShowVenue();
        Depart(persona.Game.Get<Button>("mainInterfaceButton"));
    }

    void EnterCasino()
    {
        if (CurrentMap != Casino)
            Depart(navigator.OpenFromHud<UILimitActivityEntrance>("limitGambleIsClickBtn").goToActivitySceneBtn);
    }

    void Depart(Button button)
    {
        // No pause after the tap, so that the wait for the loading message begins at once.
        hands.Tap(button, pause: 0);
        Arrive();
    }
}
