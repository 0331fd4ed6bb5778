using Quarnel.Rules;
using Quarnel.Server;
using ServerArea = Quarnel.Server.Area;

namespace Quarnel.Play;

/// <summary>
/// Describes a player by writing to the server's record before the login. Nothing is paid for. Calls about a map apply to the
/// current one, so call <see cref="Map"/> first. Each public method is also a "given" step of a play.
/// </summary>
public sealed class PlayerSetup
{
    const long RichCash = 1_000_000_000, RichGoods = 100_000;

    readonly Player player;

    /// <summary>
    /// A player without a role becomes one named Robin who has finished the tutorial and missed the newcomer gift.
    /// </summary>
    internal PlayerSetup(Player player)
    {
        this.player = player;
        if (player.HasRole) return;
        player.HasRole = true;
        player.Gift = new NewcomerGift(Cash: 0, Start: 1, Diamonds: 0);
        Name("Robin").Chapter(Player.TutorialOver);
    }

    ServerState Server => player.Server;

    ExcelData Tables => Server.Tables;

    Venue Venue => player.Venue;

    IEnumerable<string> AreaNames => Tables.Rows("SceneArea", "scene_id", Venue.Id).Select(row => row.GetValue("area_id"));

    public PlayerSetup Name(string name) => With(player => player.Name = name);

    /// <summary>The newcomer gift has not been offered yet, so its window opens with the level.</summary>
    public PlayerSetup Newcomer() => With(player => player.Gift = null);

    /// <summary>The tutorial's save point; 13 is its end.</summary>
    public PlayerSetup Chapter(int chapter) => With(player => player.SavePoint = chapter);

    /// <summary>
    /// Opens a map and makes it the current one. The activity's map needs a <see cref="GameOptions.Date"/> in it.
    /// </summary>
    public PlayerSetup Map(int map)
    {
        Row("Scene", map);
        player.GoTo(player.FindVenue(map) ?? player.OpenMap(map, ActivityOn(map)));
        if (Venue.IsActivity) player.OpenActivity = Venue.Activity;
        return this;
    }

    /// <summary>Builds an area, such as "bar".</summary>
    /// <param name="level">The level of all its facilities, as far as each goes; 0 keeps them as they are when it opens.</param>
    public PlayerSetup Area(string name, int level = 0)
    {
        var area = Build(name);
        if (level > 0) area.Items.ToList().ForEach(item => SetLevel(area, item, level));
        return this;
    }

    /// <inheritdoc cref="Area"/>
    /// <summary>Builds every area of the map.</summary>
    public PlayerSetup AllAreas(int level = 0)
    {
        foreach (var name in AreaNames) Area(name, level);
        return this;
    }

    /// <summary>An area that is under construction.</summary>
    public PlayerSetup Building(string name, int secondsLeft) => With(_ => Build(name).BuildEnd = Server.Now + secondsLeft);

    /// <summary>Sets the level of one facility, given by its row in SceneAreaFacility, and builds its area.</summary>
    public PlayerSetup Facility(int facility, int level)
    {
        var area = Build(Row("SceneArea", Row("SceneAreaFacility", facility).Int("regionId")).GetValue("area_id"));
        SetLevel(area, area.Item(facility), level);
        return this;
    }

    /// <summary>
    /// Raises facilities evenly, and builds more areas when that is not enough, until the map has that many stars.
    /// </summary>
    public PlayerSetup Stars(int stars)
    {
        while (Venue.Stars < stars)
        {
            var lowest = Venue.Areas.SelectMany(area => area.Items.Select(item => (Area: area, Item: item)))
                .Where(facility => facility.Item.Level < MaxLevel(facility.Item))
                .OrderBy(facility => facility.Item.Level)
                .FirstOrDefault();
            if (lowest.Area != null) SetLevel(lowest.Area, lowest.Item, lowest.Item.Level + 1);
            else Build(AreaNames.FirstOrDefault(name => Venue.FindArea(AreaId(name)) == null) ?? throw TooMany(stars, "stars"));
        }
        return this;
    }

    /// <summary>Builds an area and hires until it has that many employees.</summary>
    public PlayerSetup Staff(string name, int count)
    {
        var area = Build(name);
        if (count > area.Numbers.Int("staff_max")) throw TooMany(count, $"employees in {name}");
        while (area.Staff.Count < count) area.Hire(StaffRequests.Candidates(area)[0]);
        area.FreePlaces = Math.Max(0, area.FreePlaces);
        return this;
    }

    /// <summary>Hires as many employees as each built area allows.</summary>
    public PlayerSetup AllStaff()
    {
        foreach (var name in AreaNames)
            if (Venue.FindArea(AreaId(name)) is { } area)
                Staff(name, area.Numbers.Int("staff_max"));
        return this;
    }

    public PlayerSetup Cash(long cash) => With(player => player.Venue.Cash = cash);

    public PlayerSetup Diamonds(long diamonds) => With(player => player.Diamonds = diamonds);

    public PlayerSetup Gold(long gold) => With(player => player.Gold = gold);

    public PlayerSetup ReservedGold(int gold) => With(player => player.Venue.ReservedGold = gold);

    /// <summary>More cash, diamonds and gold than anything costs.</summary>
    public PlayerSetup Rich() => Cash(RichCash).Diamonds(RichGoods).Gold(RichGoods);

    /// <summary>Energy for the raffle wheel.</summary>
    public PlayerSetup Energy(int energy) => With(player => player.Raffle.Energy = energy);

    /// <summary>Products or building materials in the warehouse, by their row in Material.</summary>
    public PlayerSetup Goods(int material, long count) => With(player => player.Materials[Id("Material", material)] = count);

    /// <summary>That many of every product and building material.</summary>
    public PlayerSetup AllGoods(long count)
    {
        foreach (var row in Tables.Rows("Material")) Goods(row.Int("id"), count);
        return this;
    }

    /// <summary>Learned recipes, by their rows in SceneProductRecipe.</summary>
    public PlayerSetup Recipes(params int[] recipes) => Add(player.Recipes, "SceneProductRecipe", recipes);

    /// <summary>General managers, by their rows in GeneralManager.</summary>
    public PlayerSetup Managers(params int[] managers) => Add(player.Managers, "GeneralManager", managers);

    /// <summary>Claimed main tasks, by their rows in SceneTask.</summary>
    public PlayerSetup Tasks(params int[] tasks) => Add(Venue.FinishedTasks, "SceneTask", tasks);

    /// <summary>Claims the map's main tasks up to and including this one. Those of map 1 unlock the parts of the HUD.</summary>
    public PlayerSetup TasksThrough(int lastTask) => Tasks([.. Tables.Rows("SceneTask", "scene_id", Venue.Id)
        .Select(row => row.Int("id")).TakeWhile(task => task != lastTask), lastTask]);

    /// <summary>Gives the least experience that reaches a level of the pass. No reward is claimed.</summary>
    public PlayerSetup PassLevel(int level)
    {
        player.PassExperience = Tables.Rows("Level").Where(row => row.Int("level") < level)
            .Max(row => (int?)row.Int("MaxExp")) ?? 0;
        return player.PassLevel == level ? this : throw TooMany(level, "pass levels");
    }

    /// <summary>Marks the reward of a pass level as claimed, which unlocks its functions.</summary>
    public PlayerSetup PassReward(int level) => With(player => player.PassLevels.Add(level));

    /// <summary>Sets a progress counter of the map and of the day, such as 1 for facility levels bought.</summary>
    public PlayerSetup Counter(int counter, long total) => With(player =>
    {
        player.StartDay();
        player.Day[counter] = Venue.Counters[counter] = total;
    });

    /// <summary>The number of days on which the player has signed in before today.</summary>
    public PlayerSetup SignedIn(int days) => With(player => player.SignInDays = days);

    /// <summary>An activated staff card, by its row in Card.</summary>
    public PlayerSetup Card(int card, int level = 1, int stage = 1)
    {
        player.Cards.RemoveAll(held => held.Id == card);
        player.Cards.Add(new CardRecord { Id = Id("Card", card), Level = level, Stage = stage });
        player.CardsChanged();
        return this;
    }

    public PlayerSetup CardFragments(int card, long count) =>
        With(player => player.CardItems[Row("Card", card).Int("itemid")] = count);

    public PlayerSetup CardProps(long count) => With(player => player.CardItems[Player.CardProps] = count);

    /// <summary>The map's first two employees work at a place of CardDispatchPlace, for the first of its rewards.</summary>
    public PlayerSetup Dispatch(int place, int secondsLeft) => With(player => player.Dispatches[place] = new DispatchRecord
    {
        Staff = [.. Venue.Staff.Take(2)],
        Map = Venue.Id,
        Place = place,
        Reward = Row("CardDispatchPlace", place).Ids("reward_list").First(),
        Finish = Server.Now + secondsLeft,
    });

    /// <param name="reward">A row of EmailReward; 0 for none.</param>
    public PlayerSetup Mail(string title, int reward = 0) =>
        With(player => player.AddMail(title, $"About {title}.", $"{reward}"));

    /// <summary>The hour on the venue's clock.</summary>
    public PlayerSetup Hour(int hour) => With(player => player.Clock.Set(hour * 60, Server.Now));

    /// <summary>The player left the map that long ago, so the login books offline earnings.</summary>
    public PlayerSetup Away(int seconds) => With(player => player.Venue.LeftAt = Server.Now - seconds);

    /// <summary>Changes anything else on the server's record.</summary>
    internal PlayerSetup With(Action<Player> change)
    {
        change(player);
        return this;
    }

    ServerArea Build(string name) => Venue.FindArea(AreaId(name)) ?? Venue.AddArea(AreaId(name), buildEnd: 0);

    int AreaId(string name) =>
        Tables.Rows("SceneArea", "area_id", name).FirstOrDefault(row => row.Int("scene_id") == Venue.Id)?.Int("id")
        ?? throw new PlayException($"map {Venue.Id} has no area {name}, only {string.Join(", ", AreaNames)}");

    int MaxLevel(ItemRecord item) => Server.Economy.Facilities.Line(item.Item).Count;

    void SetLevel(ServerArea area, ItemRecord item, int level) => area.SetLevel(item.Id, Math.Min(level, MaxLevel(item)));

    /// <summary>The open activity that offers a map; 0 for an ordinary map.</summary>
    int ActivityOn(int map)
    {
        var activities = Tables.Rows("ActivityCasino", "open_scene", map)
            .Select(row => Server.Activities.Find(row.Int("id"))!).ToList();
        if (activities.Count == 0) return 0;
        return activities.Find(activity => activity.IsOpen(Server.Now))?.Id
            ?? throw new PlayException($"map {map} needs a date such as {ServerTime.WallClock(activities[0].Start):s}");
    }

    PlayerSetup Add(List<int> owned, string table, int[] ids) =>
        With(_ => owned.AddRange(ids.Select(id => Id(table, id)).Except(owned).ToList()));

    RowData Row(string table, int id) => Tables.Row(table, id) ?? throw new PlayException($"{table} has no row {id}");

    int Id(string table, int id) => Row(table, id).Int("id");

    static PlayException TooMany(int count, string what) => new($"the tables do not allow {count} {what}");
}
