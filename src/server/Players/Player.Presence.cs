using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The save point at which the first tutorial ends. There are no offline earnings before it.</summary>
    public const int TutorialOver = 13;

    public Repeats Repeats { get; set; } = new();

    /// <summary>When the player was last online. After a server crash, offline time is measured from here.</summary>
    public long SeenAt { get; set; }

    /// <summary>Books the time spent offline and returns the login messages.</summary>
    internal List<Message> LogIn(Connection connection)
    {
        var now = Server.Now;
        Connection = connection;
        Repeats.OnLogin(now, SeenAt);
        IsChanged = true;
        Clock.SetAt = onlineSince = now;
        StartDay();
        if (Venue.LeftAt == 0) Venue.LeftAt = SeenAt;
        SeenAt = now;
        BookEndedActivities();
        if (!Venue.IsEarning) CurrentMap = Venues.Where(venue => !venue.IsActivity).MaxBy(venue => venue.LeftAt)!.Id;
        var messages = LoginMessages(BookTimeAway());
        if (LoadNotice != null) messages.Add(LoadNotice);
        LoadNotice = null;
        return messages;
    }

    /// <summary>
    /// The full state for a client after login. <paramref name="left"/> are the areas that lost staff meanwhile.
    /// </summary>
    internal List<Message> LoginMessages(IEnumerable<Area> left)
    {
        var messages = new List<Message> { Record(), Venue.Changed(), Venue.Balances() };
        if (OfflineEarnings() is { } earnings) messages.Add(earnings);
        messages.AddRange(left.Select(area => area.StaffChanged()));
        return messages;
    }

    /// <summary>Books pending income and wages, and detaches the connection.</summary>
    internal void LogOut()
    {
        var now = Server.Now;
        FreezeClock();
        Venue.BookPending();
        Venue.LeftAt = SeenAt = now;
        IsChanged = true;
        Connection = null;
    }

    internal void FinishDueBuildings()
    {
        foreach (var venue in Venues)
            foreach (var area in venue.Areas)
                if (!area.IsBuilt && area.BuildEnd <= Server.Now)
                    area.FinishBuilding();
    }
}
