namespace Quarnel.Engine;

/// <summary>Makes its object follow the bone of the same name in the parent figure, while the object has children.</summary>
public sealed class BoneAnchor : Component, ILateUpdate
{
    Figure? figure;
    int bone;

    protected override void Start()
    {
        figure = Object.GetAbove<Figure>();
        bone = figure?.Skeleton.Find(Name) ?? -1;
        if (bone < 0) Log.Error($"{Object} has no bone with the same name");
    }

    public void LateUpdate()
    {
        if (Transform.ChildCount == 0 || bone < 0) return;
        (Transform.LocalPosition, Transform.LocalRotation) = figure!.Joint(bone);
    }
}
