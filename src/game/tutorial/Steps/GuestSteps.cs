using System.Collections;
using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>Steps that bring in customers, guests or a car, and wait for what they do.</summary>
public sealed class GuestSteps : StepGroup
{
    const string CustomerAction = "2387", CustomerRoles = "105#106";
    const int Customers = 2;
    const float SpawnDelaySeconds = 0.5f, BallDelaySeconds = 0.2f, BallHoleSize = 400, MaxFollowSeconds = 45;

    /// <summary>Close enough to tell the followed guest from the others.</summary>
    const float GuestViewSize = 13;

    static readonly Spot diningRoom = Spot.Fixed(0, -40, 1020, 920), followed = Spot.Fixed(0, 60, 960, 760);

    bool hasSpawnedCustomers;

    /// <summary>
    /// The guest, party or vehicle that the camera follows. The first guest gets out of the car when the next step has already
    /// begun.
    /// </summary>
    public Transform? m_customTf
    {
        get;
        set
        {
            field = value;
            if (TutorialStep.Is(NewTutorialType.FollowCustom)) Camera.SetFollow(value, size: GuestViewSize);
        }
    }

    [Step(NewTutorialType.StartProductAI)]
    IEnumerator StartProductAI()
    {
        Light(diningRoom);
        yield return SpawnDelaySeconds;
        if (hasSpawnedCustomers)
        {
            // The chapter has started again after a reconnect, and the dining room has no seats for a second party.
            yield return Wait.Until(() => AIFactory.Instance.GetDropMoney() != null);
            Engine.NextTutorial();
            yield break;
        }
        hasSpawnedCustomers = true;
        AIFactory.Instance.InitTutorialCustom(CustomerAction, CustomerRoles, Customers);
        AIFactory.Instance.InitProductCustom();
        Engine.Await(Msg.TutorialNext, times: Step.Number);
    }

    [Step(NewTutorialType.ShowDropMoney)]
    IEnumerator ShowDropMoney()
    {
        if (Step.Number == 1 && Engine.m_lastType != NewTutorialType.StartProductAI) Light(diningRoom);

        // The next customer may still be eating.
        yield return Wait.Until(() => AIFactory.Instance.GetDropMoney() != null || StepGoal.IsReached(Step.Goal));
        if (AIFactory.Instance.GetDropMoney() is not RectTransform label)
        {
            Engine.NextTutorial();
            yield break;
        }

        // Several customers may have paid, and all their money is lit.
        Engine.pointer.ShowFinger(Spot.Of(label), Step.FingerAngle, tappable: diningRoom);
        Engine.Await(Msg.TutorialNext);
    }

    [Step(NewTutorialType.ShowEnergyBall)]
    IEnumerator ShowEnergyBall()
    {
        // A window that is still sliding away would freeze in front of the ball.
        yield return Wait.Until(() => !Hud.Pages.HasWindows);
        Bus.Fire(Msg.EmployerShowEnergyBall);
        yield return BallDelaySeconds;
        if (EnergyBall.AllShown.FirstOrDefault() is not { } found)
        {
            Fail("Tutorial exception!");
            yield break;
        }
        Engine.World.Time.Scale = 0;
        var ball = Spot.Of((RectTransform)found);
        Point(ball, within: ball.Moved(0, -60).Sized(BallHoleSize, BallHoleSize));
    }

    /// <summary>The parameter reads "roles#area#point type#action", optionally followed by "#count".</summary>
    [Step(NewTutorialType.CreateCustom)]
    IEnumerator CreateCustom()
    {
        yield return LeaveProduction();
        yield return SpawnDelaySeconds;
        if (Step.Value.Split('#') is not [var roles, var area, var pointType, var actionId, .. var rest]
            || PointManager.GetMovePointTran(area, pointType.ToInt()) is not { } point
            || Tables.Row(Commonmethod.ActionExcelName, actionId) is not { } action)
        {
            Fail("Tutorial create custom data error!!!");
            yield break;
        }
        var count = rest is [var text, ..] ? Math.Max(1, text.ToInt()) : 1;
        for (var index = 0; index < count; index++)
        {
            m_customTf = Spawn(roles, index, point, action);
            if (index == 0) SetFollow();
        }
    }

    [Step(NewTutorialType.FollowCustom)]
    void SetFollow()
    {
        if (Engine.m_lastType != NewTutorialType.CreateCustom) Light(followed);
        Camera.SetFollow(m_customTf, size: GuestViewSize);
        AwaitEvent();
    }

    /// <summary>The parameter is that of <see cref="CreateCustom"/>; only the role and the action count.</summary>
    [Step(NewTutorialType.CreateCar)]
    IEnumerator CreateCar()
    {
        yield return LeaveProduction();
        yield return SpawnDelaySeconds;
        if (Step.Value.Split('#') is not [var role, _, _, var actionId, ..]
            || AIFactory.Instance.CreateCar(role, actionId, 0) is not { } car)
        {
            Fail("Tutorial create car data error");
            yield break;
        }
        m_customTf = car;
        Camera.SetFollow(car);
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.NextTutorial);
        AwaitEvent();
    }

    /// <param name="roles">A party joined by "&amp;", or role types joined by "_", which the guests take in turn.</param>
    static Transform? Spawn(string roles, int index, Transform point, RowData action)
    {
        if (roles.Contains('&'))
            return NPCManager.NewFormTheCompany(NewNPCType.resident, point, action, NPCManager.GetRefreshNPCType(roles),
                resourceInCar: false, isCompany: true, liveRoomName: "");
        var types = roles.Split('_');
        return NPCManager.NewEntrance(NewNPCType.resident, point, action, age: "1", sex: "1", types[index % types.Length],
            proplenum: 1, isCompany: false, isUIWindiwManager: false, workRegionName: "", employeeid: 0, modex_index: 0)
            ?.Transform;
    }

    /// <summary>A guest who finds the car park or the room taken never gives the signal, so the wait is limited.</summary>
    void AwaitEvent()
    {
        Engine.Await(Msg.AIActionEvent);
        Engine.After(MaxFollowSeconds, Engine.NextTutorial);
    }

    void Fail(string error)
    {
        LogUtil_qbt.LogError(error);
        Engine.NextTutorial();
    }
}
