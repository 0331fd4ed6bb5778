/*
 * Checks how balances are split into a shown amount and a pending one that waits for its reward
 * animation. Which part a change goes to depends on the request that the new balance answers, so
 * the tests pair amounts with request codes. The pending part joins the shown one when it is
 * cleared or when the map changes.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class PlayerMoneyTests : IDisposable
{
    readonly PlayerPair pair = new();

    public void Dispose() => pair.Dispose();

    [Fact]
    public void Rewards_are_held_back_for_their_animation_and_other_changes_apply_at_once()
    {
        // The daily share gives 20 diamonds, a main task 3, and the flying box 1 diamond and 70 cash.
        pair.Ask(Net_ShareReward, " ");
        Assert.Equal((200, 20), (pair.Player.m_diamondNum, pair.Player.TempDiamond));
        pair.Ask(Net_C_FlightBoxReward, "1");
        Assert.Equal((200, 21, 20000, 70), Money());

        // A purchase in the meantime is deducted from the shown amount, not from the pending reward.
        pair.Ask(Net_testerCommand, "AddCash||1000");
        pair.Ask(Net_upgrade, "1002", "100200");
        // The tester command adds 1000 and the upgrade costs 200, so the shown cash goes from
        // 20000 to 20800 while the pending 70 stays.
        Assert.Equal((200, 21, 20800, 70), Money());

        pair.Player.ClearTempDiamond();
        pair.Map.ClearTempCash();
        Assert.Equal((221, 0, 20870, 0), Money());
    }

    [Theory]
    [InlineData(130, Net_ShareReward, 100, 30)]
    [InlineData(130, Net_unlockRegion, 120, 10)]
    [InlineData(60, Net_ShareReward, 50, 10)]
    [InlineData(4, Net_unlockRegion, 0, 4)]
    public void Shown_and_pending_cash_always_add_up_to_the_total(long total, string answers, long shown, long heldBack)
    {
        // The first two steps give 100 shown and 10 pending. A total of 130 then adds 20 to the
        // pending part for a reward, or to the shown part otherwise. A drop to 60 takes 50 from
        // the shown part even for a reward, and a drop to 4 exceeds the shown 100, so the
        // remaining 6 come out of the pending 10.
        SetCash(100, Net_testerCommand);
        SetCash(110, Net_ShareReward);
        SetCash(total, answers);
        Assert.Equal((shown, heldBack), (pair.Map.CashNum, pair.Map.TempCash));

        static void SetCash(long cash, string answers) =>
            ServerMessages.Apply(new Balances(1, cash, 0, 200, 0, 0, 0, 0, 0).ToFields(answers));
    }

    [Fact]
    public void Pending_rewards_are_credited_when_the_map_changes()
    {
        pair.Ask(Net_C_FlightBoxReward, "1");
        ServerMessages.Apply(new GameValue(2, "scene", "2").ToFields());
        Assert.Equal((20070, 0), (pair.Player.GetMapData("1").CashNum, pair.Player.GetMapData("1").TempCash));
        Assert.Equal(201, pair.Player.m_diamondNum);
    }

    [Fact]
    public void The_roulette_opens_with_enough_gold_and_stays_open()
    {
        pair.Server.Tables.Find("Cost")!.AddRow("102").Add("numValue", "10");
        pair.Ask(Net_testerCommand, "AddGold||10");
        Assert.False(UiDataManager.GetInstance().playerSaveData.isRouletteOpen);
        pair.Ask(Net_testerCommand, "AddGold||1");
        // Dropping the instance forces the flag to be read back from the saved settings.
        UiDataManager.Drop();
        Assert.True(UiDataManager.GetInstance().playerSaveData.isRouletteOpen);
    }

    (int, int, long, long) Money() => (pair.Player.m_diamondNum, pair.Player.TempDiamond, pair.Map.CashNum, pair.Map.TempCash);
}
