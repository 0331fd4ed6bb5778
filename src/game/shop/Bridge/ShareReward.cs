using Quarnel.Rules;

namespace Quarnel;

/// <summary>Claims the reward for the first share of a day, again after each reconnect until the server answers.</summary>
sealed class ShareReward
{
    const string SHOWAPPRAISE_KEY = "SHOWAPPRAISE_KEY";

    bool needShareReward;

    public ShareReward(AdManager bridge) => Bus.On(bridge, Msg.ServerReturn, args =>
    {
        if (args is [SocketMessage.Net_ShareReward]) ShareRewardDone();
    });

    public void HandleCallback(string result)
    {
        if (result != HostCallback.Shared)
        {
            Bus.Fire(Msg.Tips, result);
            return;
        }
        DeviceSettings.Set(SHOWAPPRAISE_KEY, 1);
        Claim();
    }

    public void Resend()
    {
        if (needShareReward) Claim();
    }

    void Claim()
    {
        needShareReward = Player.ShareTimes == 0;
        if (needShareReward) Requests.Post(SocketMessage.Net_ShareReward, " ");
    }

    void ShareRewardDone() => needShareReward = false;
}
