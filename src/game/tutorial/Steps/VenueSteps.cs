using System.Collections;
using System.Numerics;
using Quarnel;
using Quarnel.Engine;
using static Quarnel.DataAreaManager;

namespace Tutorial;

/// <summary>Steps that open the hotel, clean it, and lead to its areas.</summary>
public sealed class VenueSteps : StepGroup
{
    /// <summary>The argument of <see cref="Msg.ChangeSceneMaterial"/>.</summary>
    const int RunDownLook = 1;

    const float UnlockDelaySeconds = 1, RegionHoleSize = 500, MarkHoleSize = 400;
    const float RegionSize = 12, TourSize = 15, TourPauseSeconds = 0.5f, TourSeconds = 4, SparkleSeconds = 2;

    static readonly Vector3 tourStart = new(113.5f, 4.4f, -212.27f), tourOffset = new(40, 0, -15);
    static readonly Vector3 miniGamePlace = new(112, 0, -223);

    /// <summary>The window or effect that lives as long as the current step.</summary>
    SceneObject? prop;

    /// <summary>The region that the player is asked to tap, until that tap.</summary>
    string? m_curReginName;

    bool hasHudTaps = true;

    static Wait CameraStop => Wait.Until(() => !Camera.m_movingToTarget);

    /// <summary>Offers the first mini-game beside the hotel. The game does not use it.</summary>
    public static IEnumerator ShowSmallGameTutorial()
    {
        yield return LeaveProduction();
        ModelManager.Instance.OfferSmallGame(miniGamePlace, NewRegionId.restaurant, gameId: "1");
    }

    /// <summary>Opens the page of the region that the step asks for. The mask lets no other tap through.</summary>
    public void ClickRegion()
    {
        if (m_curReginName is not { } region) return;
        m_curReginName = null;
        Engine.StartRoutine(OpenPage(region));
    }

    public void CleanUp()
    {
        prop.OrNull()?.Destroy();
        m_curReginName = null;
        if (!hasHudTaps) SetHudTaps(true);
    }

    /// <summary>The camera reports a press, and in that frame the HUD would take it for one beside the new page.</summary>
    static IEnumerator OpenPage(string region)
    {
        yield return null;
        if (Player.GetRegion(region) != null) Hud.GoodsPropertyInit(region);
        else Hud.CreateBuildingOrBuildPage(region);
    }

    [Step(NewTutorialType.ShowUnlockHotel)]
    IEnumerator ShowUnlockHotel()
    {
        yield return UnlockDelaySeconds;
        Bus.Fire(Msg.ChangeSceneMaterial, RunDownLook);
        Engine.Object.GetOrAdd<DustVeil>();
        var window = Templates.Create<TutorialUnlockHotel>("Tutorial_unlockHotel", Engine.Transform)!;
        prop = window.Object;
        Engine.pointer.ShowFinger(Spot.Of(window.button.Rect), Step.FingerAngle);
        Engine.Await(Msg.TutorialNext);
    }

    [Step(NewTutorialType.ClickRegion)]
    IEnumerator ShowRegion()
    {
        yield return LeaveProduction();
        if (!Hud.IsNullPage()) Hud.NextAreaOnClick();
        var region = Step.Value;
        Camera.Center(ModelManager.Instance.GetRegionCentreByName(region), RegionSize);
        yield return CameraStop;

        var center = Spot.Fixed(0, 0, RegionHoleSize, RegionHoleSize);
        Light(center);
        Engine.pointer.ShowArrow(center);
        prop = Templates.Create("EFF_VQ_fangjianzhiyin", parent: null);
        prop?.Transform.Position = ModelManager.Instance.GetRegionCentreByName(region);
        Engine.Await(Msg.TutorialNext);
        Engine.Await(Msg.TutorialOpenUI);
        if (region == NewRegionId.restaurant) yield break;
        SetHudTaps(false);
        m_curReginName = region;
    }

    [Step(NewTutorialType.ShowRebuildBtn)]
    IEnumerator ShowRebuildBtn()
    {
        Camera.SetTargetPos(tourStart, TourSize);
        yield return CameraStop;
        yield return TourPauseSeconds;
        var tour = Camera.Transform.Move(Camera.Transform.Position + tourOffset, TourSeconds).Ease(Eases.Linear);
        yield return Wait.Until(() => tour.IsDone);

        ModelManager.Instance.CreatTips(NewRegionId.room_1, TipsType.Clean, show: true);
        var mark = ModelManager.Instance.FindTips(NewRegionId.room_1)!;
        Camera.Center(mark.Position, TourSize);
        yield return CameraStop;

        SetHudTaps(false);
        Point(Spot.Over(mark, MarkHoleSize / 3), until: null, within: Spot.Over(mark, MarkHoleSize));
        var isClean = false;
        Bus.On(Engine, Msg.ChangeSceneMaterial, _ => isClean = true);
        yield return Wait.Until(() => isClean);
        RebuildFinish();
    }

    void RebuildFinish()
    {
        Cues.PlayClip("hotelclean");
        Engine.Get<DustVeil>()?.Lift();
        ModelManager.Instance.CreatTips(NewRegionId.room_1, TipsType.Clean, show: false);
        if (Templates.Create("EFF_xinfangzi_xingguang", parent: null) is { } sparkles)
        {
            sparkles.Transform.Position = ModelManager.Instance.GetRegionCentreByName(NewRegionId.room_1);
            Hud.After(SparkleSeconds, sparkles.Destroy);
        }
        Engine.World.Scenes.Find(nameof(GameManager))?.Get<GameManager>()?.CheckBuildTips(withManager: false);
        Engine.NextTutorial();
    }

    /// <summary>While the camera reports the tap to a step, the HUD must not act on it too, not even on its release.</summary>
    void SetHudTaps(bool isOn)
    {
        Hud.isKeyDown = hasHudTaps = isOn;
        Hud.MapTaps.CancelPress();
    }
}
