using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    internal Venue? FindVenue(int map) => Venues.Find(venue => venue.Id == map);

    internal Venue GetVenue(int map) => FindVenue(map) ?? throw Refuse.NotFound;

    /// <summary>Gives the player a map as it is at the beginning, with the first recipe of its production area.</summary>
    internal Venue OpenMap(int map, int activity = 0)
    {
        Venues.RemoveAll(venue => venue.Id == map);
        var venue = new Venue { Id = map, Activity = activity, Cash = World.Settings.StartCash, OpenedAt = World.Now };
        Venues.Add(venue);
        venue.Enter(this);
        var firstRecipes = venue.Areas.Where(area => venue.IsProductionArea(area.Id))
            .SelectMany(area => World.Tables.Rows("SceneProductRecipe", "area", area.Id).Take(1))
            .Select(recipe => recipe.Int("id"));
        Recipes.AddRange(firstRecipes.Except(Recipes).ToList());
        return venue;
    }

    /// <summary>Leaves the current map for another, or arrives anew where the player is already.</summary>
    internal void GoTo(Venue venue)
    {
        if (venue == Venue) return;
        Venue.BookOpen();
        Venue.LeftAt = World.Now;
        CurrentMap = venue.Id;
        Return();
    }

    internal GameValue SceneChanged() => new(CurrentMap, "scene", CurrentMap.ToString());
}
