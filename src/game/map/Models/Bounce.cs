using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Plays the landing bounce of a model by temporarily parenting it, and optionally each of its parts, to a pooled "tandong"
/// animation.
/// </summary>
sealed class Bounce
{
    /// <summary>Seconds after which a "tandong" returns to its pool, even if the model has been destroyed.</summary>
    const float MaxSeconds = 2;

    readonly List<BouncingPart> parts = [];
    readonly Model model;
    readonly Animator? animator;

    public Bounce(Model model, bool byParts)
    {
        this.model = model;
        if (DataManager.Instance.Find<Template>("tandong") is not { } template) return;
        parts.Add(new BouncingPart(model.Transform));
        if (byParts) parts.AddRange(PartsOf(model.Transform).Select(part => new BouncingPart(part)));
        model.grandFa.AddRange(parts.Skip(1).Select(part => part.Transform));
        foreach (var part in parts) part.AttachTo(ObjectPoolManager.Instance.GetObject(template.Name)!);
        animator = model.Transform.Parent?.Object.Get<Animator>();
    }

    public bool IsOver => !animator.IsAlive() || animator.Current.NormalizedTime >= 1;

    public void End()
    {
        foreach (var part in parts) part.Return();
        model.grandFa.Clear();
    }

    /// <summary>The visible parts of a model, excluding animated subtrees.</summary>
    static IEnumerable<Transform> PartsOf(Transform whole) => whole.Children
        .Where(part => part.Object.ActiveSelf && part.Object.Get<Animator>() == null)
        .SelectMany(part => PartsOf(part).Prepend(part))
        .Where(part => part.Object.Get<MeshRenderer>() != null);

    readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale);

    /// <summary>A reparented part and its original parent and pose.</summary>
    sealed class BouncingPart(Transform part)
    {
        readonly Transform? parent = part.Parent;
        readonly int siblingIndex = part.SiblingIndex;
        readonly Pose localPose = new(part.LocalPosition, part.LocalRotation, part.LocalScale);
        readonly Pose worldPose = new(part.Position, part.Rotation, part.WorldScale);

        public Transform Transform => part;

        public void AttachTo(SceneObject spring)
        {
            spring.Transform.SetParent(ModelManager.Instance.EquipParent, keepWorld: false);
            spring.Transform.Position = worldPose.Position;
            spring.Transform.Rotation = worldPose.Rotation;
            part.SetParent(spring.Transform.Child(0), keepWorld: false);
            part.LocalPosition = Vector3.Zero;
            part.LocalRotation = Quaternion.Identity;
            part.LocalScale = worldPose.Scale;
            spring.World.Routines.After(MaxSeconds, () => ObjectPoolManager.Instance.Recycle(spring), spring);
        }

        public void Return()
        {
            part.SetParent(parent, keepWorld: false);
            part.SiblingIndex = siblingIndex;
            part.LocalPosition = localPose.Position;
            part.LocalRotation = localPose.Rotation;
            part.LocalScale = localPose.Scale;
        }
    }
}
