using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Animates facilities while they are in use: machines, rides and the barrier.</summary>
public sealed partial class ModelManager
{
    const string BarrierArm = "VQ1_tingchegan", RideSeat = "AnimationPoint";

    /// <summary>Switches a facility's effects on or off, or on for a limited time.</summary>
    /// <param name="animSwitch">"True" leaves them on, "False" leaves them off, and "" switches them on for the time.</param>
    public void FindHaveEffOrAnimatorModel(
        string relationID, string regionName, int pointType, float time, Transform modelTransform, string animSwitch)
    {
        foreach (var model in Facilities(regionName, includeInactive: true).Where(model => model.Key == relationID).ToArray())
        {
            switch ((NPCPointType)pointType)
            {
                case NPCPointType.HammockPoint or NPCPointType.CarouselPoint or NPCPointType.SeesawPoint
                    or NPCPointType.TurntablePoint or NPCPointType.SwingPoint:
                    StartRoutine(MakeModelAnimator(model.Transform, modelTransform, time));
                    break;
                case NPCPointType.CarCheckInPoint:
                    OpenBarrier(model.Transform);
                    StartRoutine(MakeModelEff(model.Transform, time, animSwitch));
                    break;
                default:
                    StartRoutine(MakeModelEff(model.Transform, time, animSwitch));
                    break;
            }
        }
    }

    public IEnumerator MakeModelEff(Transform model, float time, string animSwitch)
    {
        Show(animSwitch != "False");
        if (animSwitch != "") yield break;
        yield return time;
        if (model.Object.IsAlive()) Show(false);

        void Show(bool areOn)
        {
            foreach (var part in model.Children)
                if (part.Name.Split('_')[0] == "EFF")
                    part.Object.SetActive(areOn);
        }
    }

    void UseFacility(PointRecord point, Transform place, string value)
    {
        if (point.relationID == "")
        {
            LogUtil_qbt.LogError($"--------未找到关联ID 无法做对应特效----------pathId: {point.pathId}  regionName {point.regionName}");
            return;
        }
        FindHaveEffOrAnimatorModel(point.relationID, point.regionName, point.pointType, value.ToFloat(), place, SwitchIn(value));
    }

    /// <summary>A use lasts for a number of seconds, or switches the facility on ("True") or off ("False").</summary>
    internal static string SwitchIn(string value) => value is "True" or "False" ? value : "";

    /// <summary>
    /// Parents a point to the nearest free seat for the duration of a ride. The ride runs while any seat is taken.
    /// </summary>
    static IEnumerator MakeModelAnimator(Transform model, Transform point, float time)
    {
        Transform[] seats = [.. model.Children.Where(child => child.Name.StartsWith(RideSeat))];
        var seat = seats.Where(seat => seat.ChildCount == 0)
            .MinBy(seat => Vector3.DistanceSquared(seat.Position, point.Position));
        var animator = model.Object.GetBelow<Animator>();
        var (home, position, rotation) = (point.Parent, point.LocalPosition, point.LocalRotation);
        if (seat != null)
        {
            point.SetParent(seat);
            point.LocalPosition = default;
        }
        animator?.Enabled = true;
        yield return time;
        if (seat != null && point.Object.IsAlive())
        {
            point.SetParent(home, keepWorld: false);
            point.LocalPosition = position;
            point.LocalRotation = rotation;
        }
        if (!seats.Any(seat => seat.Children.Any(rider => rider.Object.IsAlive()))) animator?.Enabled = false;
    }

    /// <summary>An arm that is closing reopens from its current angle.</summary>
    static void OpenBarrier(Transform barrier)
    {
        if (barrier.Children.Select(child => child.Object.Get<Animator>()).FirstOrDefault(part => part != null) is not { } arm)
            return;
        var time = arm.Current.Name == BarrierArm ? arm.Current.NormalizedTime : 0;
        arm.Enabled = true;
        arm.Play(BarrierArm, time is > 0 and < 1 ? 1 - time : 0);
    }
}
