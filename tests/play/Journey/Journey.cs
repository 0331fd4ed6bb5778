using Quarnel.Pace;
using Tutorial;

namespace Quarnel.Play;

/// <summary>
/// Plays the game as a new player would, by taps and drags alone: the story, the tutorial, then sessions over days and weeks on
/// every map that is open. It fails when it is stuck, when a map comes too late, or when the balances differ from the server's.
/// </summary>
sealed class Journey
{
    /// <summary>A popup can come between two taps. The same chore failing this often in a row is no such accident.</summary>
    const int MaxMishaps = 4;

    const int MaxIdleDays = 3;
    const float IdleSeconds = 3, ReadingSeconds = 2;

    /// <summary>The day by whose end each map must have been visited.</summary>
    static readonly Dictionary<int, int> deadlines =
        new() { [2] = 1, [Traveller.Zoo] = 6, [4] = 12, [5] = 25, [Traveller.Casino] = 45 };

    readonly GameFixture game;
    readonly Persona persona;
    readonly Traveller traveller;
    readonly Diary diary;
    readonly Chore[] chores;
    readonly Dictionary<Chore, int> mishaps = [];

    /// <summary>The state of each map's task, and since when it has not changed.</summary>
    readonly Dictionary<int, (string State, DateTime Since)> progress = [];

    public Journey(GameFixture game, TextWriter output)
    {
        var hands = new Hands(game);
        this.game = game;
        persona = new(game, hands, new Navigator(game, hands), Habits.Sensible);
        traveller = new(persona);
        diary = new(game, persona.Habits, output);
        chores =
        [
            new MainTasks(persona), new Rewards(persona), new Visitors(persona), new Shipping(persona), new Shopping(persona),
            new Purchases(persona), new Cooking(persona), new Producing(persona),
        ];
    }

    /// <param name="days">By default, until every map has been visited.</param>
    public void Run(int? days = null)
    {
        try
        {
            for (var day = 0; days == null ? !deadlines.Keys.All(diary.HasVisited) : day < days; day++) PlayDay(day);
        }
        catch (MishapException mishap)
        {
            throw new PlayException($"stuck: {mishap.Message}");
        }
        diary.PrintComparison();
    }

    void PlayDay(int day)
    {
        foreach (var (index, (hour, minutes)) in persona.Habits.SessionsOn(day).Index())
        {
            diary.PauseUntil(diary.TimeOf(day, hour));
            var end = game.Now.AddMinutes(minutes);
            if (day == 0 && index == 0) Begin();
            else traveller.Arrive();
            PlaySession(end);
        }
        foreach (var (map, deadline) in deadlines)
            if (day + 1 >= deadline && !diary.HasVisited(map))
                throw new MishapException($"map {map} is still out of reach on day {deadline}");
    }

    void Begin()
    {
        game.CreateRole();
        traveller.Arrive();
        if (!TutorialManager.IsTutorial) throw new PlayException("the journey needs a new player and the setting show_tutorial");
        game.FollowTutorial(beforeTap: () =>
        {
            diary.NoteProgress();
            game.Skip(ReadingSeconds);
        });
        diary.Write("the tutorial is over");
    }

    /// <summary>Shares the time between the open maps, beginning with the one on the screen.</summary>
    void PlaySession(DateTime end)
    {
        List<int> visited = [];
        while (Traveller.OpenMaps.Except(visited).OrderBy(map => map != Traveller.CurrentMap).ToList() is [var map, ..] waiting)
        {
            var share = Traveller.AttentionFor(map) / waiting.Sum(Traveller.AttentionFor);
            visited.Add(map);
            traveller.GoTo(map);
            Visit(until: game.Now + (end - game.Now) * share);
        }
    }

    /// <summary>A map that opens ends the visit, because the player wants to see it.</summary>
    void Visit(DateTime until)
    {
        var openMaps = Traveller.OpenMaps.Count();
        diary.NoteProgress();
        while (game.Now < until && Traveller.OpenMaps.Count() <= openMaps)
        {
            var wasBusy = false;
            foreach (var chore in chores.TakeWhile(_ => game.Now < until)) wasBusy |= Attempt(chore);
            if (!wasBusy) Idle();
        }
        persona.Navigator.ClearScreen();
        game.AssertBalancesMatchServer();
        Review(game.Map, ServiceUpManage.instance!.uiMainInterface.taskTips.tTask);
    }

    /// <summary>A task that counts something must advance. For one that costs cash, a growing income is progress too.</summary>
    void Review(MapData map, TTask? task)
    {
        var state = task == null ? "no task left" : $"task {task.TaskID} at {task.TaskProgress()}/{task.TaskTargetAmount()}";
        diary.Write($"{map.StarNum} stars, {map.TotalIncome:#,0} a day, {map.CashNum:#,0} cash, {state}");
        if (task?.TaskConditions[0].type is not (null or ConditionType.Cumulative)) state += $" with {map.TotalIncome:#,0} a day";
        if (!progress.TryGetValue(Traveller.CurrentMap, out var last) || last.State != state)
            progress[Traveller.CurrentMap] = (state, game.Now);
        else if (task != null && (game.Now - last.Since).TotalDays > MaxIdleDays)
            throw new MishapException($"{state} has not advanced for {MaxIdleDays} days");
    }

    void Idle()
    {
        persona.Navigator.ShowVenue();
        game.Skip(IdleSeconds);
    }

    bool Attempt(Chore chore)
    {
        try
        {
            if (!chore.TryDo()) return false;
            mishaps[chore] = 0;
            diary.NoteProgress();
        }
        catch (MishapException mishap) when ((mishaps[chore] = mishaps.GetValueOrDefault(chore) + 1) < MaxMishaps)
        {
            diary.Write($"{chore.GetType().Name} was interrupted: {mishap.Message}");
            persona.Navigator.ClearScreen();
        }
        return true;
    }
}
