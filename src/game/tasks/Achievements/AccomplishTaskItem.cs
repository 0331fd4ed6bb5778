/*
 * Shows one achievement in a TaskMessageItem row and handles its claim. Init stores the
 * achievement and gives the row its click handler; an accepted claim lets the prize fly and draws
 * the row again.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An achievement row that works on its own, outside the task window. No window uses it.</summary>
public sealed class AccomplishTaskItem : Component
{
    const float MarkSeconds = 0.3f;

    public TaskMessageItem row = null!;

    public AchieveData CurAchieveData { get; private set; }

    public string GetId => CurAchieveData.Id;

    public int RewardValue() => CurAchieveData.RewardValue;

    public void Init(AchieveData achievement)
    {
        CurAchieveData = achievement;
        row.Init(achievement, onClaim: GetOnClick);
    }

    void GetOnClick()
    {
        Cues.Play("arrowshotAudio");
        Requests.Send(this, [SocketMessage.Net_SubAchieveReward, GetId], onAccepted: ReceiveToEarnings);
    }

    void ReceiveToEarnings()
    {
        TaskPrize.Fly([CurAchieveData.Prize]);
        // Marking the stored data as finished makes its State Claimed at once. The mark is
        // animated afterwards, once the row has been drawn again.
        Init(CurAchieveData with { IsFinish = true });
        var mark = row.alreadyReceivedIco.Transform;
        mark.LocalScale = Vector3.Zero;
        mark.ScaleTo(1, MarkSeconds);
    }
}
