using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The banner that shows the materials that the server has just credited, two at a time.</summary>
public sealed class GetMaterialTips : Component
{
    const float SlideInSeconds = 0.3f, SlideOutSeconds = 0.5f, PauseSeconds = 0.15f, ShowSeconds = 2, PopSeconds = 0.3f;

    /// <summary>Far enough to the left to be out of sight.</summary>
    const float HiddenOffset = -660;

    public RectTransform backing = null!;
    public RewardSlot[] slots = [];

    /// <summary>The amounts that have not been shown yet, in the order of their first arrival.</summary>
    readonly OrderedDictionary<int, long> materialDictionary = [];

    bool isInAnim;

    public void GetNewMaterial(int material, long amount)
    {
        materialDictionary[material] = materialDictionary.GetValueOrDefault(material) + amount;
        if (isInAnim) return;
        isInAnim = true;
        StartRoutine(ShowGetMaterialAnim());
    }

    protected override void Awake() => ServerMessages.Instance.Listen<MaterialChanged>(this, (changed, _) =>
    {
        if (changed.Change > 0) GetNewMaterial(changed.Material, changed.Change);
    });

    [HudRoute(Msg.LoadingMapFinish)]
    static void Create(ServiceUpManage hud) => hud.uiMainInterface.AddWidget<GetMaterialTips>();

    IEnumerator ShowGetMaterialAnim()
    {
        // The materials of one reply arrive one by one.
        yield return null;
        // Until the wheel has stopped, the banner would give the prize away.
        yield return Wait.Until(() => Production_New.Instance?.RaffleStatus.IsDrawing != true);
        var shownPosition = backing.AnchoredPosition;
        var hiddenPosition = shownPosition + Vector2.UnitX * HiddenOffset;
        while (materialDictionary.Count > 0)
        {
            PrepareSlots();
            backing.AnchoredPosition = hiddenPosition;
            backing.Object.SetActive(true);
            backing.MoveAnchored(shownPosition, SlideInSeconds);
            while (materialDictionary.Count > 0)
            {
                yield return PauseSeconds;
                ShowMaterialAnim();
                yield return ShowSeconds;

                // The last materials leave with the banner, which would look broken if it slid out empty.
                if (materialDictionary.Count == 0) break;
                foreach (var slot in slots) slot.Transform.ScaleTo(0, PauseSeconds);
                yield return PauseSeconds;
            }
            var slide = backing.MoveAnchored(hiddenPosition, SlideOutSeconds).Ease(Eases.InQuad);
            yield return Wait.Until(() => slide.IsDone);
        }
        backing.Object.SetActive(false);
        backing.AnchoredPosition = shownPosition;
        isInAnim = false;
    }

    /// <summary>Makes room for as many slots as the next batch needs, without showing their content yet.</summary>
    void PrepareSlots()
    {
        foreach (var (index, slot) in slots.Index())
        {
            slot.Object.SetActive(index < materialDictionary.Count);
            slot.Transform.LocalScale = Vector3.Zero;
        }
    }

    void ShowMaterialAnim()
    {
        PrepareSlots();
        foreach (var slot in slots.Take(materialDictionary.Count))
        {
            var (material, amount) = materialDictionary.GetAt(0);
            materialDictionary.RemoveAt(0);
            slot.Show(new GoodsInfo(material).IconName, amount);
            slot.Transform.ScaleTo(1, PopSeconds).Ease(Eases.OutBack);
        }
    }
}
