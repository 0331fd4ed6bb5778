using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int HotelModule = 5;

    /// <summary>The hotel of the first map opens with one of its tasks; until then its clock stands still.</summary>
    bool IsHotelOpen => CurrentMap > 1
        || Venue.FinishedTasks.Exists(task => World.Tables.Row("SceneTaskFacade", task).Int("moduleActive") == HotelModule);

    /// <summary>To be called before the hotel can open, so that its clock starts at the time that it shows.</summary>
    internal void FreezeClock() => Clock.Set(Clock.At(World.Now, IsHotelOpen), World.Now);

    internal List<PassLevelRecord> PassLevelRecords() => [.. PassLevels.Select(level => new PassLevelRecord { Level = level })];

    /// <summary>Adds experience of the pass and says what the client has to hear of it.</summary>
    internal List<Message> GainExperience(int experience)
    {
        var before = PassLevel;
        PassExperience += experience;
        var news = new List<Message>();
        if (PassLevel != before) news.Add(new GameValue(CurrentMap, "plv", PassLevel.ToString()));
        news.Add(new GameValue(CurrentMap, "pex", PassExperience.ToString()));
        return news;
    }

    /// <summary>The experience that a kind of task gives.</summary>
    internal int ExperienceOf(int taskKind) =>
        World.Tables.Rows("LevelTask", "leveltask", taskKind).FirstOrDefault().Int("Exp");
}
