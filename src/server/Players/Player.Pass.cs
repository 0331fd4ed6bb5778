using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int HotelModule = 5;

    /// <summary>On the first map, a main task opens the hotel; the game clock is stopped until then.</summary>
    bool IsHotelOpen => CurrentMap > 1
        || Venue.FinishedTasks.Exists(task => Server.Tables.Row("SceneTaskFacade", task).Int("moduleActive") == HotelModule);

    /// <summary>Call before anything that can open the hotel, so that the clock starts from the time that it shows.</summary>
    internal void FreezeClock() => Clock.Set(Clock.At(PresentUntil, IsHotelOpen), Server.Now);

    internal List<PassLevelRecord> PassLevelRecords() => [.. PassLevels.Select(level => new PassLevelRecord { Level = level })];

    /// <summary>Adds pass experience and returns the messages for the client.</summary>
    internal List<Message> GainExperience(int experience)
    {
        var before = PassLevel;
        PassExperience += experience;
        var messages = new List<Message>();
        if (PassLevel != before) messages.Add(new GameValue(CurrentMap, "plv", PassLevel.ToString()));
        messages.Add(new GameValue(CurrentMap, "pex", PassExperience.ToString()));
        return messages;
    }
}
