using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Lets a model drop into its place and give way: it hangs under the first part of a "tandong" until that has moved. Parts that
/// bounce by themselves hang under others. In the end everything stands where it was.
/// </summary>
sealed class Bounce
{
    /// <summary>Seconds after which each "tandong" returns to its pool, whatever has become of the model.</summary>
    const float Longest = 2;

    readonly List<Hung> parts = [];
    readonly Model model;
    readonly Animator? animator;

    public Bounce(Model model, bool byParts)
    {
        this.model = model;
        if (DataManager.Instance.Find<Template>("tandong") is not { } template) return;
        parts.Add(new Hung(model.Transform));
        if (byParts) parts.AddRange(PartsOf(model.Transform).Select(part => new Hung(part)));
        model.grandFa.AddRange(parts.Skip(1).Select(part => part.Transform));
        foreach (var part in parts) part.HangUnder(ObjectPoolManager.Instance.GetObject(template.Name)!);
        animator = model.Transform.Parent?.Object.Get<Animator>();
    }

    public bool IsOver => !animator.IsAlive() || animator.Current.NormalizedTime >= 1;

    public void End()
    {
        foreach (var part in parts) part.Return();
        model.grandFa.Clear();
    }

    /// <summary>What is seen of a model piece by piece. What an animation moves stays with it.</summary>
    static IEnumerable<Transform> PartsOf(Transform whole) => whole.Children
        .Where(part => part.Object.ActiveSelf && part.Object.Get<Animator>() == null)
        .SelectMany(part => PartsOf(part).Prepend(part))
        .Where(part => part.Object.Get<MeshRenderer>() != null);

    readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale);

    /// <summary>A part and where it belongs.</summary>
    sealed class Hung(Transform part)
    {
        readonly Transform? parent = part.Parent;
        readonly int place = part.SiblingIndex;
        readonly Pose own = new(part.LocalPosition, part.LocalRotation, part.LocalScale);
        readonly Pose seen = new(part.Position, part.Rotation, part.WorldScale);

        public Transform Transform => part;

        public void HangUnder(SceneObject spring)
        {
            spring.Transform.SetParent(ModelManager.Instance.EquipParent, keepWorld: false);
            (spring.Transform.Position, spring.Transform.Rotation) = (seen.Position, seen.Rotation);
            part.SetParent(spring.Transform.Child(0), keepWorld: false);
            (part.LocalPosition, part.LocalRotation, part.LocalScale) = (Vector3.Zero, Quaternion.Identity, seen.Scale);
            spring.World.Routines.After(Longest, () => ObjectPoolManager.Instance.Recycle(spring), spring);
        }

        public void Return()
        {
            part.SetParent(parent, keepWorld: false);
            part.SiblingIndex = place;
            (part.LocalPosition, part.LocalRotation, part.LocalScale) = (own.Position, own.Rotation, own.Scale);
        }
    }
}
