/*
 * Shuffles the ids of all "SceneStore" rows and keeps the first MallSlots, so no row is drawn
 * twice and a short table gives fewer offers.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    /// <summary>Draws new offers for the map's mall.</summary>
    internal void RefreshMall()
    {
        var offers = Server.Tables.Rows("SceneStore").Select(row => row.Int("id")).ToArray();
        Server.Random.Shuffle(offers);
        Mall = Mall with { Map = Id, Offers = [.. offers.Take(Server.Settings.MallSlots)], BoughtSlots = [] };
        // A countdown that is still running is kept, and only one that has ended starts anew.
        if (Mall.NextRefresh <= Server.Now) Mall = Mall with { NextRefresh = Server.Now + Server.Settings.MallSeconds };
    }
}
