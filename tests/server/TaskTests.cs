/*
 * Checks that tasks, achievements, pass levels, ad bonuses and newcomer gifts pay only when the
 * server's own records say they are earned. The usual path is to claim too early and be refused,
 * meet the condition by requests or through WithPlayer, claim, and then claim again to see that
 * nothing is paid twice. Ask drops frames pushed before its request, so the expected messages
 * belong to that request alone. Time moves only through Wait, which makes bonus periods and
 * balances exact.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class TaskTests
{
    [Fact]
    public void Main_tasks_are_measured_by_the_server()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // The client's claim alone is not enough: the same request is refused before the upgrade
        // and paid after it.
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetMainTask, "1", "1").Refusal);
        player.Ask(Net_upgrade, "1014", "0");
        var claimed = player.Ask(Net_GetMainTask, "1", "1");
        Assert.Equal("KeyedUpdates Balances* GameValue GameValue", claimed.Messages);
        Assert.Equal(new MainTaskFinished(1, 1), claimed.Pairs<MainTaskFinished>().Single());
        // The task adds 3 to the starting 200 diamonds.
        Assert.Equal(203, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_GetMainTask, "1", "1").Refusal);

        // Task 2 needs no further step here, since what the player has done so far already meets
        // it.
        Assert.Equal(2, player.Ask(Net_GetMainTask, "1", "2").Pairs<MaterialChanged>().Single().Total);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetMainTask, "1", "3").Refusal);
        // The room is added with a finishing time five seconds ahead. It must not count for task 3
        // until that time is reached, and counts at exactly five seconds.
        game.WithPlayer(me => me.Venue.AddArea(Room, game.Now + 5));
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetMainTask, "1", "3").Refusal);
        player.Wait(5);
        Assert.Null(player.Ask(Net_GetMainTask, "1", "3").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetMainTask, "1", "4").Refusal);
        player.Ask(Net_upgrade, "1002", "100200");
        Assert.Null(player.Ask(Net_GetMainTask, "1", "4").Refusal);
        // There is no task 5, which is a different refusal from a task that is not finished.
        Assert.Equal(Refusal.NotFound, player.Ask(Net_GetMainTask, "1", "5").Refusal);
    }

    [Fact]
    public void A_counter_counts_only_what_the_texts_of_its_tasks_name()
    {
        using var game = new TestGame();
        using var player = game.Login();

        // The bus is paid for by an ad or with diamonds; the missing cash for an upgrade is no visit.
        player.Ask(Net_RandomEvent, "0", "2");
        player.Ask(Net_RandomEvent, "1", "2");
        // Cash is cut to 150 so that the upgrade has a shortfall to cover. These requests also use
        // an ad or diamonds, yet the visit counter must stay at 2.
        game.WithPlayer(me => me.Venue.Cash = 150);
        player.Ask(Net_MakeUpDifference, "0", "2", "1014", "101400");
        player.Ask(Net_MakeUpDifference, "1", "2", "1014", "101400");
        Assert.Equal(2, Count(Counter.VisitsAccepted));

        player.Ask(Net_StartMakingRecipes, "1", "1001", "1");
        player.Ask(Net_StartMakingRecipes, "1", "1301", "5");
        player.Wait(600);
        // The goods have had ten minutes to finish, but they count as made only when they are
        // collected.
        Assert.Equal(0, Count(Counter.GoodsMade));
        player.Ask(Net_GetProduction, "1", "1014", "-1");
        player.Ask(Net_GetProduction, "1", "0", "1301");
        Assert.Equal((2, 3), (Count(Counter.GoodsMade), Count(Counter.GoodsCollected)));

        player.Ask(Net_C_GetProductionFormula, "1303", "2");
        // The player does own the recipe now, so the zero below means that this way of getting it
        // doesn't count as learning.
        Assert.Contains(1303, game.WithPlayer(me => me.Recipes));
        Assert.Equal(0, Count(Counter.RecipesLearned));

        game.WithPlayer(me => me.Venue.AddArea(Room, game.Now + 5));
        // An area under construction is not counted; the count rises when its five seconds have
        // passed.
        Assert.Equal(0, Count(Counter.AreasBuilt));
        player.Wait(5);
        Assert.Equal(1, Count(Counter.AreasBuilt));

        // A counter that has never been raised has no entry and reads as 0, which the zero checks
        // above rely on.
        long Count(int counter) => game.WithPlayer(me => me.Venue.Counters.GetValueOrDefault(counter));
    }

    [Fact]
    public void The_hotel_clock_starts_with_the_task_that_opens_the_hotel()
    {
        using var game = new TestGame();
        using (var player = game.Login())
        {
            // This minute comes before the hotel opens, so it must not move the hotel clock.
            player.Wait(60);
            player.Ask(Net_upgrade, "1014", "0");
            player.Ask(Net_GetMainTask, "1", "1");
            player.Wait(30);
        }
        using var again = game.Login();
        // The clock starts at minute 480, eight in the morning. The 30 seconds after the task add
        // 60 minutes, two for each second.
        Assert.Equal(480 + 60, again.Me.GameMinute);
        again.Ask(Net_skipNight, "1", "1");
        game.Restart();
        // Skipping the night sets the clock to seven, and the restart must keep that. No time
        // passes in between, so the value is exact.
        Assert.Equal(7 * 60, game.Login().Me.GameMinute);
    }

    [Fact]
    public void Daily_tasks_open_the_daily_chest()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetEveryDataTask, "1", "1").Refusal);
        player.Ask(Net_upgrade, "1014", "0");
        player.Ask(Net_upgrade, "1002", "100200");
        Assert.Equal("KeyedUpdates Balances* GameValue", player.Ask(Net_GetEveryDataTask, "1", "1").Messages);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_GetEveryDataTask, "1", "1").Refusal);
        // One claimed task of the day is not enough for the chest. It opens after the hire has let
        // the player claim the second.
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetDailyTaskReward, "1").Refusal);
        player.Ask(Net_employ, "0", "1015");
        player.Ask(Net_GetEveryDataTask, "1", "2");
        game.WithPlayer(me => me.Managers.Add(1));

        // The chest extends the double earnings that a guest has brought.
        player.Ask(Net_vip, "1");
        var chest = player.Ask(Net_GetDailyTaskReward, "1");
        Assert.Equal("GiftChanged GameValue Balances*", chest.Messages);
        // The guest's 1800 seconds are still whole because the clock has not moved. The chest adds
        // its own 1800 instead of replacing them, which makes 3600.
        Assert.Equal(1800 + 1800, WireJson.Read<BuffRecord>(chest.Get<GameValue>().Value).Seconds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_GetDailyTaskReward, "1").Refusal);
    }

    [Fact]
    public void Achievements_complete_their_group_and_open_the_next()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_SubAchieveReward, "1").Refusal);
        player.Ask(Net_upgrade, "1014", "0");
        player.Ask(Net_upgrade, "1002", "100200");
        Assert.Equal("Balances* Achievements", player.Ask(Net_SubAchieveReward, "1").Messages);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_SubAchieveReward, "1").Refusal);
        // The group stays closed while only the first of its two achievements is claimed.
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_AchieveGroupReward, "1").Refusal);
        Assert.Equal("1,2", player.Ask(Net_SubAchieveReward, "2").Get<Achievements>().Claimed);
        // Achievement 3 belongs to the next group and is unknown until this group's reward is
        // claimed. At the end of the test the same request finds it, but not finished.
        Assert.Equal(Refusal.NotFound, player.Ask(Net_SubAchieveReward, "3").Refusal);
        var group = player.Ask(Net_AchieveGroupReward, "1");
        Assert.Equal("KeyedUpdates Balances* AchievementGroups", group.Messages);
        Assert.Equal(4, group.Pairs<MaterialChanged>().Single().Total);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_SubAchieveReward, "3").Refusal);
    }

    [Fact]
    public void Levels_of_the_pass_pay_and_raise_earnings()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetPassportAward, "0").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask(Net_GetPassportAward, "1").Refusal);
        // Experience is given directly, so level 1 is reached without playing for it.
        game.WithPlayer(me => me.GainExperience(50));
        Assert.Equal("Balances* PassLevels", player.Ask(Net_GetPassportAward, "1").Messages);
        Assert.Equal(205, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask(Net_GetPassportAward, "1").Refusal);
        // The same booking brings 10 without a bonus, as the end of the next test shows, so 11 is
        // the raise from the pass level.
        Assert.Equal(11, player.Ask(Net_immediateIncome, "1014", "1", "1", "2").Get<Booked>().Amount);
    }

    [Fact]
    public void Ads_raise_the_income_for_an_hour()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(new PromotionChanged(1, game.Now), player.Ask(Net_C_SalesPromotion, "1").Get<PromotionChanged>());
        // One ad already raises the booking from 10 to 11.
        Assert.Equal(11, player.Ask(Net_immediateIncome, "1014", "1", "1", "2").Get<Booked>().Amount);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_SalesPromotion, "2").Refusal);
        // With the first ad this makes seven, after which the larger bonus can be claimed. One ad
        // was not enough for it.
        for (var i = 0; i < 6; i++) player.Ask(Net_C_SalesPromotion, "1");
        Assert.Equal("Balances* PromotionChanged DayChanged", player.Ask(Net_C_SalesPromotion, "2").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_SalesPromotion, "2").Refusal);
        // The claimed bonus doubles the booking of 10. It ends after 3600 seconds, and the booking
        // falls back to 10.
        Assert.Equal(20, player.Ask(Net_immediateIncome, "1014", "1", "1", "2").Get<Booked>().Amount);
        player.Wait(3600);
        Assert.Equal(10, player.Ask(Net_immediateIncome, "1014", "1", "1", "2").Get<Booked>().Amount);
    }

    [Fact]
    public void Gifts_for_newcomers_are_given_once()
    {
        using var game = new TestGame();
        using var player = game.Login();
        // The gift can't be claimed before the first request has created it.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_NewComerGiftBag, "2").Refusal);
        var gift = player.Ask(Net_C_NewComerGiftBag, "1").Get<NewcomerGift>();
        Assert.Equal(new NewcomerGift(20000, game.Now, 50), gift);
        // Moves the start back by a day, 86400 seconds, at which age the gift has expired. The
        // unchanged record is put back below so that the claim can succeed.
        game.WithPlayer(me => me.Gift = gift with { Start = game.Now - 86400 });
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_NewComerGiftBag, "2").Refusal);
        game.WithPlayer(me => me.Gift = gift);
        Assert.Equal("Balances* NewcomerGiftClaimed PlayerValue", player.Ask(Net_C_NewComerGiftBag, "2").Messages);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_C_NewComerGiftBag, "2").Refusal);
        for (var i = 0; i < 2; i++) player.Ask(Net_RouletteTutorialDone, "2", "1");
        // The gift brings 20000 cash and 50 diamonds on top of 20000 and 200. The remaining 2000
        // cash is all that the two tutorial requests add.
        Assert.Equal((42000, 250), (player.Balances.Cash, player.Balances.Diamonds));
        // This award needs the report sent by the request ending in 1, and one report pays for one
        // award.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_GetAdDownloadAwards, "2", "2").Refusal);
        player.Ask(Net_GetAdDownloadAwards, "2", "1");
        Assert.Equal("KeyedUpdates Balances* DayChanged", player.Ask(Net_GetAdDownloadAwards, "2", "2").Messages);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_GetAdDownloadAwards, "2", "2").Refusal);
    }

    [Fact]
    public void The_advertiser_pays_without_a_report_but_not_twice_in_a_minute()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var diamonds = player.Balances.Diamonds;
        player.Ask(Net_GetAdDownloadAwards, "2", "1");
        // The award of kind 1 is paid although only kind 2 was reported. A repeat is refused until
        // 60 seconds have passed.
        player.Ask(Net_GetAdDownloadAwards, "1", "2");
        Assert.Equal(Refusal.NotReady, player.Ask(Net_GetAdDownloadAwards, "1", "2").Refusal);
        player.Wait(60);
        player.Ask(Net_GetAdDownloadAwards, "1", "2");
        // Three claims were made and one was refused, so two rewards are due. The amount is read
        // from the tables so that it follows them.
        Assert.Equal(diamonds + 2 * game.Tables.Row("AdsReward", 1).Int("diamonds"), player.Balances.Diamonds);

        // The chest's award is still waiting.
        Assert.Null(player.Ask(Net_GetAdDownloadAwards, "2", "2").Refusal);
    }
}
