/*
 * Pays out three separate promotions and records each claim so that it is not paid twice. Ads
 * count towards a diamond reward in the day record, the newcomer gift has a time window that opens
 * when it is first shown, and tutorial rewards are remembered by position. Claims check their
 * conditions before they change the player, and answer with the new balances.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Ad rewards, the newcomer gift and the tutorial rewards.</summary>
sealed class PromotionRequests(ServerState server)
{
    const int MaxAds = 6, GiftGraceSeconds = 600;

    [Request(Net_C_SalesPromotion, "1")]
    Answer WatchAd(Player player)
    {
        var day = player.Day;
        // Both counters stop at MaxAds, but a further ad still renews the start time below.
        if (day[DayKey.PromotionAds] < MaxAds) day[DayKey.PromotionAds]++;
        if (day.PromotionAdsSinceMidnight < MaxAds) day.PromotionAdsSinceMidnight++;
        day[DayKey.PromotionStart] = server.Now;
        return [Promotion(player)];
    }

    [Request(Net_C_SalesPromotion, "2")]
    Answer ClaimDiamonds(Player player)
    {
        if (player.Day[DayKey.PromotionAds] < MaxAds || player.Day[DayKey.PromotionDiamonds] != 0) throw Refuse.NotReady;
        player.Day[DayKey.PromotionDiamonds] = 1;
        // The reward can be earned again when a promotion of the day before has run out, but not with the same ads.
        if (player.Day.PromotionAdsSinceMidnight > 0) player.Day.PromotionAdsSinceMidnight = 0;
        player.Grant(new Bundle { Diamonds = (long)server.Cost(CostRow.PromotionDiamonds) });
        return [Answer.Primary(player.Venue.Balances()), Promotion(player), player.DayChanged()];
    }

    [Request(Net_C_NewComerGiftBag, "1")]
    Answer ShowGift(Player player) =>
        [player.Gift ??= new NewcomerGift(server.Settings.GiftCash, server.Now, server.Settings.GiftDiamonds)];

    [Request(Net_C_NewComerGiftBag, "2")]
    Answer ClaimGift(Player player)
    {
        if (player.IsGiftClaimed) throw Refuse.AlreadyDone;
        // GiftEnd turns to -1 once the gift is claimed, so it has to be read before the flag is
        // set. For a gift shown at 1000 with a window of 3600 seconds, claims are accepted up to
        // 5200, grace included.
        if (player.Gift is not { } gift || server.Now > player.GiftEnd + GiftGraceSeconds) throw Refuse.NotReady;
        player.IsGiftClaimed = true;
        player.Venue.Grant(new Bundle { Cash = gift.Cash, Diamonds = gift.Diamonds });
        return
        [
            Answer.Primary(player.Venue.Balances()),
            new NewcomerGiftClaimed(),
            new PlayerValue(PlayerValue.NewcomerGift, player.GiftEnd),
        ];
    }

    [Request(Net_RouletteTutorialDone, "2 position")]
    Answer ClaimTutorialReward(Player player, int position)
    {
        var amounts = server.Tables.Row("Cost", CostRow.TutorialRewards).Ids("strValue");
        if (position >= amounts.Length) throw Refuse.BadRequest;
        // A repeated claim grants nothing but gets the usual answer. The client receives the
        // claimed positions as bits: 0 and 2 give 1 + 4 = 5.
        if (!player.TutorialRewards.Contains(position))
        {
            player.TutorialRewards.Add(position);
            player.Venue.GrantCash(amounts[position]);
        }
        return [Answer.Primary(player.Venue.Balances()), player.TutorialRewardsChanged()];
    }

    static PromotionChanged Promotion(Player player) =>
        new((int)player.Day[DayKey.PromotionAds], player.Day[DayKey.PromotionStart]);
}
