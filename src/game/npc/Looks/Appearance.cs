using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// The pooled parts that a person or a vehicle is made of: body, head, props, effect and shadow. The setters return false when a
/// template or an outfit does not exist.
/// </summary>
public sealed class Appearance : Component
{
    /// <summary>How long a person takes to appear or disappear.</summary>
    public const float FadeSeconds = 0.22f;

    const float MinScale = 0.05f, HeldPropScale = 1.2f, ChangingScale = 0.6f;

    static readonly Vector3 heldPropOffset = new(-0.1f, 0, 0.1f), shadowOffset = new(0, 0.05f, 0);
    static readonly Ease pop = Eases.Overshoot(0.08f);

    readonly List<SceneObject> props = [];
    Tween? fade;
    string motion = "";

    /// <summary>The body model, which carries the animator.</summary>
    public SceneObject? MoveTranBody { get; private set; }

    public SceneObject? MoveTranHead { get; private set; }

    public SceneObject? EffTran { get; private set; }

    public SceneObject? ShadowTran { get; private set; }

    public IReadOnlyList<SceneObject> Props => props;

    public Animator? Animator { get; private set; }

    public string Clothes { get; private set; } = "";

    public bool IsShown { get; private set; } = true;

    /// <summary>The body, head or clothes of an outfit. An empty cell keeps the person's own.</summary>
    public static string WornCell(RowData outfit, RowData own, string column) =>
        outfit.GetValue(column) is not "" and var cell ? cell : own.GetValue(column);

    Worn? Worn => MoveTranBody?.Transform.Find("Mesh")?.Object.Get<Worn>();

    /// <summary>Replaces the body and continues the current animation on it. An empty name keeps the body.</summary>
    public bool SetBody(string name)
    {
        if (name == "" || MoveTranBody?.Name == name) return MoveTranBody != null;
        if (Attach(name) is not { } body) return false;
        var speed = Animator?.Speed ?? 1;
        RecycleBody();
        MoveTranBody = body;
        body.Transform.SetAsFirstSibling();
        Animator = body.GetBelow<Animator>(includeInactive: true);
        Animator?.Speed = speed;
        if (motion != "") Animator?.Play(motion);
        return true;
    }

    /// <summary>An empty name keeps the head.</summary>
    public bool SetHead(string name)
    {
        if (name == "" || MoveTranHead?.Name == name) return true;
        if (Attach(name) is not { } head) return false;
        Recycle(MoveTranHead);
        MoveTranHead = head;
        return true;
    }

    /// <summary>An empty name keeps the clothes. A person who changes bounces into the new ones.</summary>
    public bool SetClothes(string name)
    {
        if (name == "" || Worn is not { } worn) return true;
        if (AssetManager.Instance.Find<Outfit>(name) is not { } outfit) return false;
        if (Clothes != "" && Clothes != name && IsShown) PopFrom(MathF.Min(ChangingScale, Transform.LocalScale.X));
        worn.Outfit = outfit;
        Clothes = name;
        return true;
    }

    public bool InitShadow()
    {
        ShadowTran ??= Attach(Define.ShadowName);
        ShadowTran?.Transform.LocalPosition = shadowOffset;
        return ShadowTran != null;
    }

    /// <param name="prop">A row of "HotelAIProp".</param>
    public bool AddProp(RowData prop)
    {
        if (Attach(prop.GetValue("model_name")) is not { } instance) return false;
        props.Add(instance);
        if (prop.GetValue("root") is not "" and var root && Transform.FindDeep(root) is { } bone)
        {
            instance.Transform.SetParent(bone, keepWorld: false);
            instance.Transform.LocalPosition = heldPropOffset;
            instance.Transform.LocalScale = new(HeldPropScale);
        }
        else if (prop.GetValue("pos") is not "" and var position)
        {
            instance.Transform.LocalPosition = position.ToVector3Array('_');
        }
        if (instance.Get<Animator>() is not { } animator) return true;
        animator.Enabled = prop.GetValue("animate_name") != "";
        if (animator.Enabled) animator.Play(prop.GetValue("animate_name"));
        return true;
    }

    public void DestroyProp()
    {
        props.ForEach(Recycle);
        props.Clear();
    }

    /// <summary>An empty name removes the effect; the name of the current effect changes nothing.</summary>
    public bool SetEffect(string name, Vector3 offset = default)
    {
        if (name == (EffTran?.Name ?? "")) return true;
        Recycle(EffTran);
        EffTran = name == "" ? null : Attach(name);
        if (EffTran == null) return name == "";
        EffTran.Transform.LocalPosition = offset;
        Commonmethod.RestartEff(EffTran.Transform);
        return true;
    }

    /// <summary>Blends into an animation state. A loop that is already playing continues without a jump.</summary>
    public void Play(string state, float speed, float fadeSeconds)
    {
        if (Animator == null) return;
        SetAnimationSpeed(speed);
        if (state == motion && Animator.IsLooping) return;
        Animator.CrossFade(state, motion == "" ? 0 : fadeSeconds);
        motion = state;
    }

    public void SetAnimationSpeed(float speed)
    {
        Animator?.Speed = speed;
        foreach (var prop in props) prop.Get<Animator>()?.Speed = speed;
    }

    /// <summary>Gives the body a collider that the camera's tap finds.</summary>
    public void SetCollider(bool isTappable, string tag, float length = 1.6f)
    {
        if (MoveTranBody == null || !isTappable && MoveTranBody.Get<BoxCollider>() == null) return;
        var collider = MoveTranBody.GetOrAdd<BoxCollider>();
        collider.Center = new(0, 1.2f, 0);
        collider.Size = new(1.6f, 2.8f, length);
        collider.Enabled = isTappable;
        MoveTranBody.Tag = isTappable ? tag : "";
    }

    /// <summary>Grows from nothing.</summary>
    public void Appear() => PopFrom(MinScale);

    /// <summary>Grows or shrinks, and switches all parts on or off.</summary>
    public void Show(bool isShown)
    {
        if (IsShown == isShown) return;
        IsShown = isShown;
        if (isShown)
        {
            ActivateParts();
            Appear();
        }
        else
        {
            FadeTo(MinScale).OnComplete(ActivateParts);
        }
    }

    /// <summary>Shrinks away, then returns all parts to their pools and destroys the object.</summary>
    public void Dismiss()
    {
        SetCollider(false, "");
        FadeTo(MinScale).OnComplete(() =>
        {
            DestroyProp();
            RecycleBody();
            foreach (var part in (SceneObject?[])[MoveTranHead, EffTran, ShadowTran]) Recycle(part);
            Object.Destroy();
        });
    }

    static void Recycle(SceneObject? part)
    {
        if (part != null) ObjectPoolManager.Instance.Recycle(part);
    }

    void RecycleBody()
    {
        SetCollider(false, "");
        Recycle(MoveTranBody);
    }

    SceneObject? Attach(string name)
    {
        if (NewAIAssetLoad.Take(name) is not { } part) return null;
        part.Transform.SetParent(Transform, keepWorld: false);
        part.Transform.LocalPosition = default;
        part.Transform.LocalRotation = Quaternion.Identity;
        part.Transform.LocalScale = Vector3.One;
        part.Layer = Object.Layer;
        SceneHelper.Instance.SetMeshLayer(part, Object.Layer);
        part.SetActive(IsShown);
        return part;
    }

    void PopFrom(float scale)
    {
        Transform.LocalScale = new(scale);
        FadeTo(1).Ease(pop);
    }

    Tween FadeTo(float scale)
    {
        fade?.Stop();
        return fade = Transform.ScaleTo(scale, FadeSeconds);
    }

    void ActivateParts()
    {
        foreach (var child in Transform.Children) child.Object.SetActive(IsShown);
    }
}
