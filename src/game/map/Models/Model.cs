using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public enum ModelStateType { Null, Select, Equip }

/// <summary>Identifies the facility that a venue object shows, and plays its upgrade effect.</summary>
public sealed class Model : Component
{
    const string CableCars = "VQ1_HX_lanchezuhe";

    /// <summary>Lifetime of the upgrade smoke, in seconds.</summary>
    const float SmokeTime = 2;

    bool hasWorldPosition;

    /// <summary>The layout record from which the editor loaded this item; null for a new one.</summary>
    public ItemInfo? Source { get; set; }

    /// <summary>The row of "Model".</summary>
    public int ModelType { get; set; }

    /// <summary>The "list_id" shared by all levels of the facility.</summary>
    public int ModelKeyID { get; set; }

    public int ModelLevel { get; set; }

    public ModelStateType ModelStateType { get; set; }

    /// <summary>The position in layout coordinates.</summary>
    public Vector3 StartPosition { get; set; }

    public Quaternion StartRotation { get; set; } = Quaternion.Identity;

    public Vector3 StartScale { get; set; } = Vector3.One;

    public string RegionName { get; set; } = "";

    /// <summary>The <see cref="Key"/> of the facility that this one belongs to.</summary>
    public string RelationID { get; set; } = "";

    /// <summary>The row of "SceneAreaItemLvModel".</summary>
    public int ItemID { get; set; }

    /// <summary>Parts that are reparented while they bounce.</summary>
    public List<Transform> grandFa { get; } = [];

    /// <summary>Whether an upgrade shows smoke.</summary>
    public bool YanwuEff { get; set; } = true;

    /// <summary>The smoke of the last upgrade, while it is visible.</summary>
    public SceneObject? yanwu { get; private set; }

    /// <summary>The key by which its points and seats refer to it.</summary>
    public string Key => LayoutText.RelationKey(StartPosition);

    /// <summary>The model's name without its variant number: "SingleBed" for "SingleBed02".</summary>
    public string Kind => Name.Split('0')[0];

    public bool IsCableCars => Kind == CableCars;

    /// <summary>False in the layout editor, where items rest and keep their layout coordinates.</summary>
    bool IsInVenue => ModelManager.InstanceOrNull != null;

    /// <summary>Plays the upgrade effect: smoke and a bounce.</summary>
    /// <param name="childAnim">Bounce each part separately.</param>
    public void UpgradeItemEff(bool childAnim)
    {
        if (Object.IsActive) StartRoutine(CreatUpgradeItemEff(childAnim));
    }

    public IEnumerator CreatUpgradeItemEff(bool childAnim)
    {
        yield return 0.1f;
        Component?[] solid = [Get<BoxCollider>(), Get<MeshCollider>()];
        foreach (var part in solid) part?.Enabled = false;

        // The walkable ground stays as it is: a pier that bounces must not take its deck with it.
        var (decks, obstacle) = (Object.GetAllBelow<NavPlate>(), Get<NavObstacle>());
        decks.ForEach(deck => deck.IsPinned = true);
        obstacle?.IsPinned = true;
        if (YanwuEff) ShowSmoke(Transform.Position);
        var bounce = new Bounce(this, childAnim);
        yield return Wait.Until(() => bounce.IsOver);
        bounce.End();
        decks.ForEach(deck => deck.IsPinned = false);
        obstacle?.IsPinned = false;
        foreach (var part in solid) part?.Enabled = true;
    }

    /// <summary>Returns an object to its pool after a delay.</summary>
    public IEnumerator Recycle(SceneObject go, float time)
    {
        yield return time;
        ObjectPoolManager.Instance.Recycle(go, setPos: true);
        if (yanwu == go) yanwu = null;
    }

    /// <summary>
    /// Alternates an animal's idle and roar animations forever, showing its signs while it roars. The game does not use it.
    /// </summary>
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
        if (IsInVenue && IsCableCars) Object.Add<CableCars>();
    }

    protected override void Start()
    {
        if (IsInVenue) MoveToWorldPosition();
    }

    /// <summary>Converts the position from layout to world coordinates, once.</summary>
    internal void MoveToWorldPosition()
    {
        if (!hasWorldPosition) Transform.LocalPosition -= ModelManager.GetMapShiftPos();
        hasWorldPosition = true;
    }

    protected override void OnDestroy()
    {
        if (yanwu.IsAlive()) ObjectPoolManager.Instance.Recycle(yanwu, setPos: true);
        foreach (var part in grandFa) part.Object.Destroy();
    }

    internal void ShowSmoke(Vector3 position)
    {
        if (DataManager.Instance.Find<Template>("yanwu") is not { } template) return;
        yanwu = ObjectPoolManager.Instance.GetObject(template.Name);
        if (yanwu == null) return;
        yanwu.Transform.SetParent(ModelManager.Instance.EquipParent);
        yanwu.Transform.Position = position;
        StartRoutine(Recycle(yanwu, SmokeTime));
    }
}
