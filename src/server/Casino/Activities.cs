using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The calendar of the casino activities.</summary>
sealed class Activities(ServerState server)
{
    /// <summary>This year's occurrence of the activity.</summary>
    public Activity? Find(int id) => Activity.InYearOf(server.Tables, id, server.Now);

    /// <summary>The occurrence that the map was opened for, which may be in an earlier year.</summary>
    public Activity? Of(Venue venue) =>
        venue.IsActivity ? Activity.InYearOf(server.Tables, venue.Activity, venue.OpenedAt) : null;
}
