using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed partial class Player
{
    /// <summary>The gift for newcomers: what it holds and when its window was first opened.</summary>
    public NewcomerGift? Gift { get; set; }

    public bool IsGiftClaimed { get; set; }

    /// <summary>The bars of the tutorial's reward that were taken.</summary>
    public List<int> TutorialRewards { get; set; } = [];

    internal long GiftEnd => IsGiftClaimed ? -1 : Gift == null ? 0 : Gift.Start + (long)World.Cost(4005);
}

/// <summary>Rewards for watching ads, and gifts for those who are new.</summary>
sealed class PromotionRequests(World world)
{
    const int MostAds = 6, GiftGrace = 600;

    [Request(Net_C_SalesPromotion, "1")]
    [Request(Net_C_SalesPromotion, "activity 1 activity")]
    Answer WatchAd(Player player)
    {
        player.Day[DayKey.PromotionAds] = Math.Min(MostAds, player.Day[DayKey.PromotionAds] + 1);
        player.Day[DayKey.PromotionStart] = world.Now;
        return [Promotion(player)];
    }

    [Request(Net_C_SalesPromotion, "2")]
    [Request(Net_C_SalesPromotion, "activity 2 activity")]
    Answer TakeDiamonds(Player player)
    {
        if (player.Day[DayKey.PromotionAds] < MostAds || player.Day[DayKey.PromotionDiamonds] != 0) throw Refuse.NotReady;
        player.Day[DayKey.PromotionDiamonds] = 1;
        player.Grant(new Bundle { Diamonds = (long)world.Cost(1005) });
        return [Answer.Naming(player.Venue.Balances()), Promotion(player), player.DayChanged()];
    }

    [Request(Net_C_NewComerGiftBag, "1")]
    Answer ShowGift(Player player) =>
        [player.Gift ??= new NewcomerGift(world.Settings.GiftCash, world.Now, world.Settings.GiftDiamonds)];

    [Request(Net_C_NewComerGiftBag, "2")]
    Answer TakeGift(Player player)
    {
        if (player.IsGiftClaimed) throw Refuse.AlreadyDone;
        if (player.Gift is not { } gift || world.Now > player.GiftEnd + GiftGrace) throw Refuse.NotReady;
        player.IsGiftClaimed = true;
        player.Venue.Grant(new Bundle { Cash = gift.Cash, Diamonds = gift.Diamonds });
        return
        [
            Answer.Naming(player.Venue.Balances()),
            new NewcomerGiftClaimed(),
            new PlayerValue(PlayerValue.NewcomerGift, player.GiftEnd),
        ];
    }

    [Request(Net_GetAdDownloadAwards, "award 1")]
    [Request(Net_GetAdDownloadAwards, "activity award activity")]
    Answer WatchSpecialAd(Player player, [Row("AdsReward")] RowData award)
    {
        player.Day[DayKey.AdAward] = 1;
        return [player.DayChanged()];
    }

    [Request(Net_GetAdDownloadAwards, "award 2")]
    Answer TakeSpecialAward(Player player, [Row("AdsReward")] RowData award)
    {
        if (player.Day[DayKey.AdAward] != 1) throw Refuse.NotReady;
        player.Day[DayKey.AdAward] = 0;
        player.Venue.Grant(new Bundle
        {
            Cash = award.Int("money"),
            Diamonds = award.Int("diamonds"),
            Materials = award.IdAndCount("material_list"),
        });
        return
        [
            Answer.AnyUpdates(player.MaterialsChanged()),
            Answer.Naming(player.Venue.Balances()),
            player.DayChanged(),
        ];
    }

    [Request(Net_RouletteTutorialDone, "2 position")]
    Answer TakeTutorialReward(Player player, int position)
    {
        var amounts = world.Tables.Row("Cost", 1019).Ids("strValue");
        if (position >= amounts.Length) throw Refuse.BadRequest;
        if (!player.TutorialRewards.Contains(position))
        {
            player.TutorialRewards.Add(position);
            player.Venue.GrantCash(amounts[position]);
        }
        return [player.Venue.Balances()];
    }

    static SalesPromotion Promotion(Player player) =>
        new((int)player.Day[DayKey.PromotionAds], player.Day[DayKey.PromotionStart]);
}
