/*
 * Pays the reward of the next sign-in day, at most once per day record and for seven days in all.
 * SignInDays holds the number of days collected, so the day to pay is one more, and it also
 * selects the row of table "Sign".
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The seven-day sign-in reward.</summary>
sealed class SignInRequests(ServerState server)
{
    const int Days = 7;

    [Request(Net_C_DailyLogIn, "times")]
    Answer Collect(Player player, int times)
    {
        if (times is not (1 or 2)) throw Refuse.BadRequest;
        if (player.Day[DayKey.SignedIn] != 0 || player.SignInDays >= Days) throw Refuse.TaskHaveOver;
        var day = player.SignInDays + 1;
        // The second and the last day give card props, which are never doubled.
        if (times == 2 && day is (2 or Days)) throw Refuse.BadRequest;
        // Looked up before any progress is stored, so a missing row does not use up the day.
        var row = server.Tables.Row("Sign", day) ?? throw Refuse.NotFound;
        player.SignInDays = day;
        player.Day[DayKey.SignedIn] = 1;
        // Only diamonds and gold are multiplied: with times 2, a row of 20 diamonds pays 40.
        player.Venue.Grant(new Bundle
        {
            Diamonds = times * row.Int("zuan"),
            Gold = times * row.Int("gold"),
            CardItems = row.IdAndCount("item"),
            Manager = row.Int("manager"),
        });
        return
        [
            player.CardItemsGained(),
            player.ManagersGained(),
            Answer.Primary(player.Venue.Balances()),
            new SignedIn(day),
            new PlayerValue(PlayerValue.SignInDays, day),
            player.DayChanged(),
        ];
    }
}
