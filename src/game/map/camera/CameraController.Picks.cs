using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// What fingers meet in the venue. The first thing of the layers in question counts; what lies on it by chance, such as a
/// person who has nothing to say, shields what is behind.
/// </summary>
public sealed partial class CameraController
{
    const float PickReach = 1000;

    static readonly Dictionary<int, Func<CameraController, SceneObject, bool>> picks = new()
    {
        [Layers.Find("Water")] = static (camera, thing) => camera.PickPerson(thing),
        [Layers.Find("SmallGame")] = static (_, marker) => StartSmallGame(marker),
        [Layers.Find("NeedBuy")] = static (_, part) => OfferFacility(part),
        [Layers.Find("Region")] = static (camera, region) => camera.PickRegion(region),
    };

    static readonly int tapped = Layers.Mask("SmallGame", "Water", "NeedBuy", "UI");
    static readonly int regions = Layers.Mask("Region");
    static readonly int energyBalls = Layers.Mask("ProductEnergyBall");
    static readonly int collected = energyBalls | Layers.Mask("ProductDropMoney");

    /// <summary>Does what a tap under the finger asks for; false when the press is free for moving the venue.</summary>
    public bool MouseClick() => Under(TutorialManager.IsTutorial ? tapped | regions : tapped) is { } thing
        && picks.TryGetValue(thing.Layer, out var pick) && pick(this, thing);

    /// <summary>Collects the energy ball that the finger is over.</summary>
    public void MouseMove()
    {
        if (Under(collected) is not { } thing || (energyBalls >> thing.Layer & 1) == 0) return;
        thing.GetAbove<IEnergyBalls>()?.ClickEnergyBall();
    }

    SceneObject? Under(int layers) => !IsFullScene && CurCamera() is { } camera &&
        World.Service<Physics>().RayCast(camera.ToRay(input.Pointer), out var hit, PickReach, layers) ? hit.Object : null;

    bool PickPerson(SceneObject thing)
    {
        if (thing.Transform.Parent?.Object.Get<ISponsor>() is { } person) return person.IsWaiting && MeetSponsor();
        if (thing.Tag == "Sponsor") return MeetSponsor();
        if (thing.Tag != "StoreHouse" || World.ServiceOrNull<IVenueHud>() is not { isThreeLvUnlock: true } hud) return false;
        hud.WarehouseInterfaceInit();
        return true;
    }

    static bool MeetSponsor()
    {
        Bus.Fire("Msg_SponsorRequestOpenWindow");
        return true;
    }

    /// <summary>The name of a marker tells its area and its game: "bar|3".</summary>
    static bool StartSmallGame(SceneObject marker)
    {
        if (marker.Name.Split('|') is not [_, var game, ..]) return false;
        GlobalDataManater.Send(SocketMessage.Net_RepairPipesGame, "0", game);
        return true;
    }

    static bool OfferFacility(SceneObject part)
    {
        Bus.Fire("Msg_ProductClickAddItem", part.GetAbove<Model>()!);
        return true;
    }

    /// <summary>Regions are tapped while the tutorial asks for it; otherwise the HUD opens their windows.</summary>
    bool PickRegion(SceneObject region)
    {
        if (region.Tag == "qingsao") Bus.Fire("Msg_ChangeSceneMaterial", 0);
        else if (region.Name != "restaurant") World.ServiceOrNull<ITutorialStep>()?.ClickRegion(region.Transform);
        return true;
    }
}
