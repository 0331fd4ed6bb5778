using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public enum ModelStateType { Null, Select, Equip }

/// <summary>
/// Says which facility a model of the venue is. Look-ups find models by it; when the facility gets a new level it lets the
/// model land with a puff of smoke.
/// </summary>
public sealed class Model : Component
{
    const string CableCars = "VQ1_HX_lanchezuhe";

    /// <summary>Seconds that the smoke of an upgrade stays.</summary>
    const float SmokeTime = 2;

    /// <summary>The row of "Model".</summary>
    public int ModelType { get; set; }

    /// <summary>The line of its levels.</summary>
    public int ModelKeyID { get; set; }

    public int ModelLevel { get; set; }

    public ModelStateType ModelStateType { get; set; }

    /// <summary>Where the layout says that it stands.</summary>
    public Vector3 StartPosition { get; set; }

    public Quaternion StartRotation { get; set; } = Quaternion.Identity;

    public Vector3 StartScale { get; set; } = Vector3.One;

    public string RegionName { get; set; } = "";

    /// <summary>The <see cref="Key"/> of the facility that this one belongs to.</summary>
    public string RelationID { get; set; } = "";

    /// <summary>The row of "SceneAreaItemLvModel".</summary>
    public int ItemID { get; set; }

    /// <summary>Parts that are away from the model while they bounce.</summary>
    public List<Transform> grandFa { get; } = [];

    /// <summary>An upgrade raises smoke.</summary>
    public bool YanwuEff { get; set; } = true;

    /// <summary>The smoke of the last upgrade, while it is seen.</summary>
    public SceneObject? yanwu { get; private set; }

    /// <summary>What its points and seats name it by.</summary>
    public string Key => LayoutText.RelationKey(StartPosition);

    /// <summary>The name of the model without its look: "SingleBed" for "SingleBed02".</summary>
    public string Kind => Name.Split('0')[0];

    public bool IsCableCars => Kind == CableCars;

    /// <summary>Lets the model land in its place.</summary>
    /// <param name="childAnim">Each of its parts bounces by itself.</param>
    public void UpgradeItemEff(bool childAnim)
    {
        if (Object.IsActive) StartRoutine(CreatUpgradeItemEff(childAnim));
    }

    public IEnumerator CreatUpgradeItemEff(bool childAnim)
    {
        yield return 0.1f;
        Component?[] solid = [Get<BoxCollider>(), Get<MeshCollider>(), Get<NavObstacle>()];
        foreach (var part in solid) part?.Enabled = false;
        if (YanwuEff) RaiseSmoke();
        var bounce = new Bounce(this, childAnim);
        yield return Wait.Until(() => bounce.IsOver);
        bounce.End();
        foreach (var part in solid) part?.Enabled = true;
    }

    /// <summary>Puts something back into its pool after some seconds.</summary>
    public IEnumerator Recycle(SceneObject go, float time)
    {
        yield return time;
        ObjectPoolManager.Instance.Recycle(go, setPos: true);
        if (yanwu == go) yanwu = null;
    }

    /// <summary>Lets an animal rest and roar in turn, for ever; what it has to say about that is shown while it roars.</summary>
    public IEnumerator LongAnim()
    {
        while (Get<Animation>() is { } animation)
        {
            ShowSigns(false);
            animation.Play("idle");
            yield return 8;
            animation.Play("roar");
            yield return 1;
            ShowSigns(true);
            animation.Play("roar");
            yield return 3.3f;
        }

        void ShowSigns(bool isShown)
        {
            foreach (var part in Object.GetAllBelow<Renderer>(includeInactive: true))
                if (part.Name.StartsWith("BXWP_")) part.Object.SetActive(isShown);
        }
    }

    protected override void Awake()
    {
        if (IsCableCars) Object.Add<CableCars>();
    }

    /// <summary>The layout counts from a corner of its own.</summary>
    protected override void Start() => Transform.LocalPosition -= ModelManager.GetMapShiftPos();

    protected override void OnDestroy()
    {
        if (yanwu.IsAlive()) ObjectPoolManager.Instance.Recycle(yanwu, setPos: true);
        foreach (var part in grandFa) part.Object.Destroy();
    }

    void RaiseSmoke()
    {
        if (DataManager.Instance.Find<Template>("yanwu") is not { } template) return;
        yanwu = ObjectPoolManager.Instance.GetObject(template.Name);
        if (yanwu == null) return;
        yanwu.Transform.SetParent(ModelManager.Instance.EquipParent);
        yanwu.Transform.Position = Transform.Position;
        StartRoutine(Recycle(yanwu, SmokeTime));
    }
}
