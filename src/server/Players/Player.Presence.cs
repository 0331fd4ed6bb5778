using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The save point at which the first tutorial ends. There are no offline earnings before it.</summary>
    public const int TutorialOver = 13;

    public Repeats Repeats { get; set; } = new();

    /// <summary>When the player was last online. After a server crash, offline time is measured from here.</summary>
    [StoredTime] public long SeenAt { get; set; }

    /// <summary>
    /// Until when the player has been present: now, or the last update if that is so long ago that the computer must have slept.
    /// </summary>
    internal long PresentUntil => IsOnline && Server.Now - SeenAt >= Server.Settings.AwaySeconds ? SeenAt : Server.Now;

    /// <summary>Books the time spent offline and returns the login messages.</summary>
    internal List<Message> LogIn(Connection connection)
    {
        Connection = connection;
        Repeats.OnLogin(Server.Now, SeenAt);
        Arrive();
        CorrectTimesAhead();
        StartDay();
        if (!Venue.IsEarning) CurrentMap = Venues.Where(venue => !venue.IsActivity).MaxBy(venue => venue.LeftAt)!.Id;
        var messages = LoginMessages(BookTimeAway());
        if (LoadNotice != null) messages.Add(LoadNotice);
        LoadNotice = null;
        return messages;
    }

    /// <summary>
    /// The full state for a client after login. <paramref name="left"/> are the areas that lost staff meanwhile.
    /// </summary>
    internal List<Message> LoginMessages(IEnumerable<Area> left) => [Record(), .. VenueMessages(left)];

    /// <summary>Books pending income and wages, and detaches the connection.</summary>
    internal void LogOut()
    {
        Depart();
        Connection = null;
    }

    /// <summary>
    /// Call before anything that books time. If the computer has slept while the player was online, that time is an absence.
    /// </summary>
    internal void BookSleep()
    {
        if (PresentUntil == Server.Now) return;
        Depart();
        Arrive();
        Send(VenueMessages(BookTimeAway()));
    }

    /// <summary>Call after loading. If the server has crashed, the record does not say when the player left the map.</summary>
    internal void CompleteDeparture()
    {
        if (Venue.LeftAt == 0) Venue.Leave(SeenAt);
    }

    internal void FinishDueBuildings()
    {
        foreach (var venue in Venues)
            foreach (var area in venue.Areas)
                if (!area.IsBuilt && area.BuildEnd <= Server.Now)
                    area.FinishBuilding();
    }

    /// <summary>The current map, with what it earned during an absence.</summary>
    IEnumerable<Message> VenueMessages(IEnumerable<Area> left)
    {
        yield return Venue.Changed();
        yield return Venue.Balances();
        if (OfflineEarnings() is { } earnings) yield return earnings;
        foreach (var area in left) yield return area.StaffChanged();
    }

    void Arrive()
    {
        CompleteDeparture();
        Clock.SetAt = onlineSince = SeenAt = Server.Now;
        IsChanged = true;
        BookEndedActivities();
    }

    void Depart()
    {
        FreezeClock();
        Venue.BookPending();
        SeenAt = PresentUntil;
        Venue.Leave(SeenAt);
        IsChanged = true;
    }
}
