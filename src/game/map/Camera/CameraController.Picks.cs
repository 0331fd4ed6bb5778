using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.DataAreaManager;

namespace Quarnel;

/// <summary>
/// Picks venue objects under the pointer. Only the nearest hit counts, so an object that does not react still blocks those behind
/// it.
/// </summary>
public sealed partial class CameraController
{
    const string OpenMiniGame = "0";
    const float MaxPickDistance = 1000;

    static readonly Dictionary<int, Func<CameraController, SceneObject, bool>> picks = new()
    {
        [Layers.Find("SmallGame")] = static (_, marker) => StartSmallGame(marker),
        [Layers.Find("NeedBuy")] = static (_, part) => OfferFacility(part),
        [Layers.Find("Region")] = static (camera, region) => camera.PickRegion(region),
    };

    static readonly int tapped = Layers.Mask("SmallGame", "Water", "NeedBuy", "UI");
    static readonly int regions = Layers.Mask("Region");
    static readonly int energyBalls = Layers.Mask("ProductEnergyBall");
    static readonly int collected = energyBalls | Layers.Mask("ProductDropMoney");

    /// <summary>Handles a tap on a venue object. Returns false if the press may start a drag instead.</summary>
    public bool MouseClick() => Under(TutorialManager.IsTutorial ? tapped | regions : tapped) is { } picked
        && picks.TryGetValue(picked.Layer, out var pick) && pick(this, picked);

    /// <summary>Collects the energy ball under the pointer.</summary>
    public void MouseMove()
    {
        if (Under(collected) is not { } picked || (energyBalls >> picked.Layer & 1) == 0) return;
        picked.GetAbove<AIProductRole>()?.ClickEnergyBall();
    }

    SceneObject? Under(int layers) => !IsFullScene && CurCamera() is { } camera &&
        World.Service<Physics>().RayCast(camera.ToRay(input.Pointer), out var hit, MaxPickDistance, layers) ? hit.Object : null;

    /// <summary>A marker's name holds its area and its game: "bar|3".</summary>
    static bool StartSmallGame(SceneObject marker)
    {
        if (marker.Name.Split('|') is not [_, var game, ..]) return false;
        Requests.Post(SocketMessage.Net_RepairPipesGame, OpenMiniGame, game);
        return true;
    }

    static bool OfferFacility(SceneObject part)
    {
        Bus.Fire(Msg.ProductClickAddItem, part.GetAbove<Model>()!);
        return true;
    }

    /// <summary>Regions are picked only during the tutorial; otherwise the HUD opens their windows.</summary>
    bool PickRegion(SceneObject region)
    {
        if (region.Tag == "qingsao") Bus.Fire(Msg.ChangeSceneMaterial, 0);
        else if (region.Name != NewRegionId.restaurant) NewTutorialManager.Instance?.ClickRegion(region.Transform);
        return true;
    }
}
