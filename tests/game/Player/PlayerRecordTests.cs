/*
 * Covers the records that the client keeps from server messages: mails, achievements, saved window
 * settings and materials, along with the handling of broken or unknown frames. Frames are mostly
 * applied directly, either built from message types or written out field by field when they must
 * be malformed. Errors that a test provokes are announced to LoggedErrors beforehand. The rule
 * throughout is that bad input is logged and skipped without disturbing the state around it.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

public sealed class PlayerRecordTests : IDisposable
{
    readonly PlayerPair pair = new();

    public void Dispose() => pair.Dispose();

    [Fact]
    public void Mails_with_rewards_come_first_and_the_sort_is_stable()
    {
        int[] arriving = [1, 2, 3, 4, 5, 6];
        foreach (var id in arriving)
            ServerMessages.Apply(
                new NewMail(new MailRecord { Id = id, Reward = id % 2 == 0 ? "1" : "0", Title = "A#letter" }).ToFields());
        // Even ids carry a reward and move ahead of the odd ones; within each half the order of
        // arrival is kept.
        Assert.Equal("2 4 6 1 3 5", Order());
        ServerMessages.Apply(new MailChanged(new MailRecord { Id = 4, Reward = "1", State = MailRecord.Claimed }).ToFields());
        ServerMessages.Apply(new MailChanged(new MailRecord { Id = 1, State = MailRecord.Read }).ToFields());
        // Claiming mail 4 sends it to the end: 2 6 1 3 5 4. Reading mail 1 then moves it behind
        // the unread 3 and 5 but, as the sort is stable, leaves it in front of 4.
        Assert.Equal("2 6 3 5 1 4", Order());
        Assert.Equal("A letter", pair.Player.MailList[0].Title);

        string Order() => string.Join(' ', pair.Player.MailList.Select(mail => mail.Id));
    }

    [Fact]
    public void Achievements_are_announced_when_reached_and_claimed_and_the_next_group_follows()
    {
        // The first achievement needs one upgrade of any facility, the second needs two.
        pair.Ask(Net_upgrade, "1002", "100200");
        pair.Pass(3);
        Assert.Equal(["1"], pair.ArgumentsOf(Msg.FinishSubAchieve).Single());
        pair.Ask(Net_SubAchieveReward, "1");
        Assert.Equal((1, 2), (pair.Map.CurAchieveGroup.FinishedNum, pair.Map.CurAchieveGroup.TotalNum));
        Assert.Single(pair.ArgumentsOf(Msg.FinishSubAchieveReward));

        // Raises the upgrade counter on the server directly, so that the second achievement can be
        // claimed without another upgrade. The group reward needs both claims first and then
        // brings up group 2.
        pair.Server.WithPlayer(me => me.Venue.Counters[1] = 2);
        pair.Ask(Net_SubAchieveReward, "2");
        pair.Ask(Net_AchieveGroupReward, "1");
        Assert.Equal((2, false), (pair.Map.CurAchieveGroup.GroupId, pair.Map.CurAchieveGroup.IsFinished));
        Assert.Equal([new RewardData(RewardType.Diamond, 5)], pair.Map.CurAchieveGroup.RewardDatas);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"isMusicOn":fal""")]
    [InlineData("""{"orderIndex":"2|0|1","unknown":1}""")]
    public void Unreadable_window_settings_reset_to_defaults(string saved)
    {
        // Only the truncated text logs an error. The empty case stores nothing, and the last one
        // is valid: its orderIndex is kept, the unknown property is ignored and absent settings
        // take their defaults.
        if (saved.EndsWith("fal")) LoggedErrors.Expect("UI state is unreadable");
        if (saved != "") pair.World.Host.Settings.Set("PlayerSaveData", saved);
        var data = UiDataManager.GetInstance().playerSaveData;
        Assert.Equal((true, saved.EndsWith('}') ? "2|0|1" : ""), (data.isMusicOn && data.eventFirstFree[4], data.orderIndex));
        data.isMusicOn = false;
        UiDataManager.GetInstance().SaveDataToPlayerPrefs();
        UiDataManager.Drop();
        Assert.False(UiDataManager.GetInstance().playerSaveData.isMusicOn);
    }

    [Fact]
    public void A_malformed_frame_changes_nothing_and_an_unknown_one_is_forwarded()
    {
        LoggedErrors.Expect("Failed to handle server message a020");
        // The word "many" stands where a number is expected, so the frame is dropped as a whole
        // and the cash stays at 20000.
        ServerMessages.Apply([Net_updateMapValue, "0", "1", "5", "many"]);
        Assert.Equal(20000, pair.Map.CashNum);
        ServerMessages.Apply(["afff", "0", "5"]);
        Assert.Equal(["afff", "0000", "5"], pair.ArgumentsOf(Msg.ServerData).Single());
        ServerMessages.Apply(new Talents(1015, 1, 0, [], InitialPrice: true).ToFields(Net_JobMarket));
        // A known message is forwarded too, with the code of the request it answers in second
        // place.
        Assert.Equal([Net_talents, Net_JobMarket, "1015"], pair.ArgumentsOf(Msg.ServerData).Last()[..3]);
    }

    [Fact]
    public void Materials_arrive_as_updates_or_as_a_message_and_a_malformed_update_is_skipped()
    {
        LoggedErrors.Expect("parse 0xA00A data error!!!");
        // The first update has three parts and lacks the total, so it is logged and skipped. The
        // one after it in the same frame must still be applied.
        ServerMessages.Apply([Net_updateRequestData, "0", "101", "1#5001#2", "101", "1#5002#2#7"]);
        Assert.False(pair.Player.MaterialDic.ContainsKey("5001"));
        Assert.Equal(new Goods(2, 7), pair.Player.MaterialDic["5002"]);

        ServerMessages.Apply([Net_updateMaterials, "0", "1", "2", "5001", "3", "4", "5002", "-1", "6"]);
        Assert.Equal((new Goods(3, 4), new Goods(-1, 6)), (pair.Player.MaterialDic["5001"], pair.Player.MaterialDic["5002"]));
    }

    [Fact]
    public void A_listener_receives_server_messages_until_it_is_destroyed()
    {
        var window = new SceneObject("Window").Add<GameManager>();
        var received = new List<string>();
        ServerMessages.Instance.Listen<MaterialChanged>(window, (message, answers) =>
            received.Add($"{answers} {message.Material} {message.Total}"));
        pair.Server.WithPlayer(me => me.Materials[5001] = 3);
        pair.Ask(Net_SaleMaterials, "1", "1", "5001", "1");
        // The second sale happens after the window is gone. The listener keeps its single entry,
        // while the player state still follows the stock from 3 through 2 to 1.
        window.Object.DestroyNow();
        pair.Ask(Net_SaleMaterials, "1", "1", "5001", "1");
        Assert.Equal(["0000 5001 2"], received);
        Assert.Equal(new Goods(-1, 1), pair.Player.MaterialDic["5001"]);
    }
}
