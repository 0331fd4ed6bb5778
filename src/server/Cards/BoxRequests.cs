using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>Openings of the first box today; after the first one for an ad only those count.</summary>
    internal BoxGift? BoxesOpened() =>
        Day.AdBoxes > 0 ? new AdBoxGift { Now = $"{World.Now}", Opened = new Dictionary<int, int> { [1] = Day.AdBoxes } }
        : Day.FreeBoxes > 0 ? new FreeBoxGift { Now = $"{World.Now}", Opened = new Dictionary<int, int> { [1] = Day.FreeBoxes } }
        : null;
}

/// <summary>Boxes with card fragments: one opens free or for an ad, one for card props, one for diamonds.</summary>
sealed class BoxRequests(World world)
{
    const int FreeBox = 1, PropBox = 2, DiamondBox = 3;

    [Request(Net_buyCardBox, "0 2")]
    Answer OpenForProps(Player player)
    {
        const int Props = Player.CardProps;
        player.Venue.Pay(new Bundle { CardItems = [(Props, world.Tables.Row("CardBox", PropBox).Int("card_item_count"))] });
        return Open(player, PropBox, () => new CardItemChanged(Props, player.CardItems.GetValueOrDefault(Props)));
    }

    [Request(Net_buyCardBox, "0 3")]
    Answer OpenForDiamonds(Player player)
    {
        player.Venue.PayDiamonds(world.Tables.Row("CardBox", DiamondBox).Int("zuan"));
        return Open(player, DiamondBox, player.Venue.Balances);
    }

    [Request(Net_buyCardBox, "2 1")]
    [Request(Net_buyCardBox, "activity 2 activity")]
    Answer OpenFree(Player player)
    {
        var box = world.Tables.Row("CardBox", FreeBox);
        if (player.Day.FreeBoxes < box.Int("free_count")) player.Day.FreeBoxes++;
        else if (player.Day.AdBoxes < box.Int("ads_count")) player.Day.AdBoxes++;
        else throw Refuse.LimitReached;
        var answer = Open(player, FreeBox, () => null);
        answer.Insert(answer.Count - 1, new GiftChanged(player.BoxesOpened()!));
        return answer;
    }

    /// <summary>The form after a reconnect does not say which box was paid for, so it only serves as a repeat.</summary>
    [Request(Net_buyCardBox, "activity 0 activity")]
    Answer OpenPaidAgain() => throw Refuse.BadRequest;

    Answer Open(Player player, int box, Func<Message?> price)
    {
        var fragments = CardBoxes.Draw(world, box);
        player.Grant(new Bundle { CardItems = fragments.Select(item => (item.Key, item.Value)) });
        player.Count(Counter.BoxesOpened);
        return [price(), player.CardItemsGot(), new GotCards(fragments.ToDictionary(item => item.Key, item => (long)item.Value))];
    }
}
