using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The current map, or the hotel that the player left last when in the zoo or on an activity's map.</summary>
    internal Venue Hotel => MapIds.IsOrdinary(CurrentMap)
        ? Venue
        : Venues.Where(venue => MapIds.IsOrdinary(venue.Id)).MaxBy(venue => venue.LeftAt)!;

    internal Venue? FindVenue(int map) => Venues.Find(venue => venue.Id == map);

    internal Venue GetVenue(int map) => FindVenue(map) ?? throw Refuse.NotFound;

    /// <summary>
    /// Gives the player a map in its initial state, with the first recipe of its production area. It replaces the map of an
    /// activity's earlier occurrence.
    /// </summary>
    internal Venue OpenMap(int map, int activity = 0)
    {
        Venues.RemoveAll(venue => venue.Id == map);
        Offline.RemoveAll(record => record.Map == map);
        var venue = new Venue { Id = map, Activity = activity, Cash = Server.Settings.StartCash, OpenedAt = Server.Now };
        Venues.Add(venue);
        venue.Attach(this);
        venue.FillOrders();
        var firstRecipes = venue.Areas.Where(area => venue.IsProductionArea(area.Id))
            .SelectMany(area => Server.Tables.Rows("SceneProductRecipe", "area", area.Id).Take(1))
            .Select(recipe => recipe.Int("id"));
        Recipes.AddRange(firstRecipes.Except(Recipes).ToList());
        return venue;
    }

    /// <summary>Switches the current map. Does nothing if the map is already current.</summary>
    internal void GoTo(Venue venue)
    {
        if (venue == Venue) return;
        Venue.BookPending();
        Venue.Leave(Server.Now);
        CurrentMap = venue.Id;
        BookTimeAway();
    }

    internal GameValue SceneChanged() => new(CurrentMap, "scene", CurrentMap.ToString());
}
