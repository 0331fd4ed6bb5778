using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The save point at which the first tutorial is over; before it, being away earns nothing.</summary>
    public const int TutorialOver = 13;

    public Player() => Repeats = new Repeats(this);

    internal Repeats Repeats { get; }

    /// <summary>There is something to save.</summary>
    internal bool IsChanged { get; set; }

    internal long SavedAt { get; set; }

    /// <summary>When the player was last online. A server that was killed has written nothing later than this.</summary>
    public long SeenAt { get; set; }

    /// <summary>The player is back: books what happened meanwhile and tells the client everything.</summary>
    internal List<Message> Arrive(Connection connection)
    {
        var now = World.Now;
        Connection = connection;
        Repeats.Begin(now);
        IsChanged = true;
        Clock.SetAt = onlineSince = now;
        StartDay();
        if (Venue.LeftAt == 0) Venue.LeftAt = SeenAt;
        SeenAt = now;
        if (!Venue.IsEarning) CurrentMap = Venues.Where(venue => !venue.IsActivity).MaxBy(venue => venue.LeftAt)!.Id;
        return Greeting(Return());
    }

    /// <summary>All that a client has to know after a login. The areas are those whose staff left meanwhile.</summary>
    internal List<Message> Greeting(IEnumerable<Area> left)
    {
        var news = new List<Message> { Record(), Venue.Changed(), Venue.Balances() };
        if (OfflineEarnings() is { } earnings) news.Add(earnings);
        news.AddRange(left.Select(area => area.StaffChanged()));
        return news;
    }

    /// <summary>The connection has ended: books what is open.</summary>
    internal void Leave()
    {
        var now = World.Now;
        FreezeClock();
        Venue.BookOpen();
        Venue.LeftAt = SeenAt = now;
        Repeats.End(now);
        Connection = null;
    }

    /// <summary>Ends the buildings whose time is over.</summary>
    internal void Settle()
    {
        foreach (var venue in Venues)
            foreach (var area in venue.Areas)
                if (!area.IsBuilt && area.BuildEnd <= World.Now)
                    area.FinishBuilding();
    }
}
