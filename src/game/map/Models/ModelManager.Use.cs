using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Animates facilities while they are in use: machines, rides and the barrier.</summary>
public sealed partial class ModelManager
{
    const string BarrierArm = "VQ1_tingchegan";

    /// <summary>Switches a facility's effects on or off, or on for a limited time.</summary>
    /// <param name="animSwitch">"True", "False", or "" for a limited time.</param>
    public void FindHaveEffOrAnimatorModel(
        string relationID, string regionName, int pointType, float time, Transform modelTransform, string animSwitch)
    {
        foreach (var model in Facilities(regionName, includeInactive: true).Where(model => model.Key == relationID).ToArray())
        {
            switch ((NPCPointType)pointType)
            {
                case NPCPointType.HammockPoint or NPCPointType.CarouselPoint or NPCPointType.SeesawPoint
                    or NPCPointType.TurntablePoint or NPCPointType.SwingPoint:
                    StartRoutine(Ride(model.Transform, modelTransform, time));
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

    /// <summary>Enables an animator for a limited time.</summary>
    public IEnumerator MakeModelAnimator(Animator animator, float time)
    {
        animator.Enabled = true;
        yield return time;
        animator.Enabled = false;
    }

    void UseFacility(PointRecord point, Transform place, string value)
    {
        if (point.relationID == "")
        {
            LogUtil_qbt.LogError($"--------未找到关联ID 无法做对应特效----------pathId: {point.pathId}  regionName {point.regionName}");
            return;
        }
        var animSwitch = value is "True" or "False" ? value : "";
        FindHaveEffOrAnimatorModel(point.relationID, point.regionName, point.pointType, value.ToFloat(), place, animSwitch);
    }

    /// <summary>Parents a point to a free seat for the duration of a ride.</summary>
    IEnumerator Ride(Transform model, Transform point, float time)
    {
        var seat = model.Children.FirstOrDefault(child => child.Name == "AnimationPoint" && child.ChildCount == 0);
        var (home, position, rotation) = (point.Parent, point.LocalPosition, point.LocalRotation);
        if (seat != null) Put(seat, default, System.Numerics.Quaternion.Identity);
        if (model.Object.GetBelow<Animator>() is { } animator) yield return MakeModelAnimator(animator, time);
        else yield return time;
        if (seat != null && point.Object.IsAlive()) Put(home, position, rotation);

        void Put(Transform? parent, System.Numerics.Vector3 at, System.Numerics.Quaternion turn)
        {
            point.SetParent(parent, keepWorld: false);
            (point.LocalPosition, point.LocalRotation) = (at, turn);
        }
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
