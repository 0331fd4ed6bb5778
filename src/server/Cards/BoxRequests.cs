/*
 * Answers three ways of opening a card box, told apart by the arguments of the request. The two
 * paid ones charge first, and the free one counts against the day's limits. All three then go
 * through Open, which draws, grants and counts the fragments. They pass it a function for the
 * price message, called only after payment and grant, so that it reports the new amounts.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The three card boxes: one is free or opens for an ad, one costs card props, one costs diamonds.</summary>
sealed class BoxRequests(ServerState server)
{
    const int FreeBox = 1, PropBox = 2, DiamondBox = 3;

    [Request(Net_buyCardBox, "0 2")]
    Answer OpenForProps(Player player)
    {
        const int Props = Player.CardProps;
        player.Venue.Pay(new Bundle { CardItems = [(Props, server.Tables.Row("CardBox", PropBox).Int("card_item_count"))] });
        return Open(player, PropBox, () => new CardItemChanged(Props, player.CardItems.GetValueOrDefault(Props)));
    }

    [Request(Net_buyCardBox, "0 3")]
    Answer OpenForDiamonds(Player player)
    {
        player.Venue.PayDiamonds(server.Tables.Row("CardBox", DiamondBox).Int("zuan"));
        return Open(player, DiamondBox, player.Venue.Balances);
    }

    [Request(Net_buyCardBox, "2 1")]
    Answer OpenFree(Player player)
    {
        var box = server.Tables.Row("CardBox", FreeBox);
        // Free openings are used up before those for ads: with free_count 1 and ads_count 2, the
        // second and third openings raise AdBoxes and the fourth is refused.
        if (player.Day.FreeBoxes < box.Int("free_count")) player.Day.FreeBoxes++;
        else if (player.Day.AdBoxes < box.Int("ads_count")) player.Day.AdBoxes++;
        else throw Refuse.LimitReached;
        var answer = Open(player, FreeBox, () => null);
        // One of the two counters was just raised, so BoxesOpened has a value. The message goes in
        // before the last one, the drawn cards.
        answer.Insert(answer.Count - 1, new GiftChanged(player.BoxesOpened()!));
        return answer;
    }

    Answer Open(Player player, int box, Func<Message?> price)
    {
        var fragments = CardBoxes.Draw(server, box);
        player.Grant(new Bundle { CardItems = fragments.Select(item => (item.Key, item.Value)) });
        player.Count(Counter.BoxesOpened);
        var drawn = new GotCards(fragments.ToDictionary(item => item.Key, item => (long)item.Value));
        return [price(), player.CardItemsGained(), drawn];
    }
}
