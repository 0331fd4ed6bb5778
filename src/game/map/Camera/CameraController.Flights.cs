using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Camera flights to facilities, regions and positions.</summary>
public sealed partial class CameraController
{
    /// <summary>Duration in seconds of a flight to a facility and to a region.</summary>
    const float ShortFlight = 0.5f, LongFlight = 1;

    /// <summary>Margins added to the target's size when framing it.</summary>
    const float ModelMargin = 20, RegionMargin = 18;

    /// <summary>How far the target is shifted off center while a window is open, as a fraction of the view.</summary>
    const float AsideModel = 0.3f, AsideRegion = 0.35f;

    Routine? sequence;
    string shownRegion = "";

    static ModelManager Venue => ModelManager.Instance;

    /// <summary>Flies to a facility, given by its row in "SceneAreaFacility".</summary>
    /// <param name="enter">Whether its area's window has just opened.</param>
    /// <param name="upgradSuccess">Whether the facility has just been upgraded.</param>
    public void LookModel(int facilityId, bool enter, bool upgradSuccess = false)
    {
        if (!IsVenueShown) return;
        BeginFlight();
        sequence = StartRoutine(WantsParkingSpace(facilityId, enter)
            ? LookParkingSpace(facilityId, upgradSuccess)
            : LookModelDelay(facilityId));
    }

    /// <summary>Flies to a region of the map.</summary>
    /// <param name="showUI">Frame the region above a window that covers the lower part of the screen.</param>
    /// <param name="off">Offset from the region's center.</param>
    /// <param name="size">The size of the view for a region that has no box.</param>
    public void LookRegion(string regionName, bool showUI = true, Action? callback = null, Vector3 off = default, float size = 20)
    {
        BeginFlight();
        var center = Venue.GetRegionCentreByName(regionName);
        if (center == default)
        {
            m_movingToTarget = false;
            return;
        }
        var height = 2 * Main.Size;
        if (Venue.GetRegionColliderByName(regionName)?.Get<BoxCollider>() is { } box)
        {
            height = HeightFor(box.Size) + RegionMargin;
            size = height / 2;
        }
        var place = center + off + centerOffset;
        if (showUI)
        {
            shownRegion = regionName;
            place -= DownScreen(height * AsideRegion);
        }
        Fly(place, size, LongFlight, Eases.InOutSine, callback);
    }

    /// <summary>Flies to a point of the venue.</summary>
    public void SetTargetPos(Vector3 targetPoint, float cameraSize = 20, Action? callback = null, float time = 0.9f)
    {
        if (!Main.IsAlive()) return;
        BeginFlight();
        Fly(targetPoint + offset, cameraSize, time, Eases.InOutSine, callback);
    }

    /// <summary>Flies until a point of the venue is in the center of the screen.</summary>
    public void Center(Vector3 point, float size) => SetTargetPos(point + centerOffset - offset, size, time: LongFlight);

    /// <summary>Zooms back out and returns control to the player.</summary>
    public void ResetPos()
    {
        ClearTween();
        var shift = IsFullScene ? overviewShift : default;
        ResetNormalScene();
        if (!IsVenueShown) return;
        m_movingToTarget = true;
        limits.Fit(ground, maxNormalSize, Main.Aspect);
        Fly(limits.Clamp(Transform.Position + shift + OffsetFromParking()), maxNormalSize, ShortFlight, Eases.OutQuad);
    }

    /// <summary>
    /// The place that shows the same view from the height for which the limits are computed. From above a terrace or the beach,
    /// the far side of the map would be out of reach.
    /// </summary>
    Vector3 AtUsualHeight(Vector3 place) => place + centerOffset * (1 - place.Y / centerOffset.Y);

    /// <summary>The view height needed to frame an object of this size.</summary>
    float HeightFor(Vector3 size) => MathF.Max(size.X, size.Z) * ViewLimits.Diagonal / ViewLimits.Stretch / Main.Aspect;

    /// <summary>A ground offset that points straight down the screen.</summary>
    static Vector3 DownScreen(float distance) => new(distance, 0, distance);

    /// <summary>Disables player control for a flight.</summary>
    void BeginFlight()
    {
        ClearTween();
        ResetNormalScene();
        isFollowing = isDragging = false;
        m_movingToTarget = true;
    }

    void Fly(Vector3 place, float size, float seconds, Ease ease, Action? arrived = null)
    {
        tweens.Add(Transform.MoveLocal(AtUsualHeight(place), seconds).Ease(ease).Unscaled());
        tweens.Add(ZoomTo(size, seconds).Ease(ease).OnComplete(() =>
        {
            m_movingToTarget = false;
            arrived?.Invoke();
        }));
    }

    Tween ZoomTo(float size, float seconds) =>
        Tweens.Number(this, Main.Size, size, seconds, now => UpdateCameraSize(now, checkFrame: false)).Unscaled();

    /// <summary>Waits one frame for the upgraded model, then flies to it. The player can interrupt the flight.</summary>
    IEnumerator LookModelDelay(int facilityId)
    {
        yield return null;
        m_movingToTarget = false;
        if (Venue.GetModelBySceneAreaFacilityID(facilityId) is not { } model) yield break;
        var itself = model.Get<Renderer>()?.Bounds ?? new Box(model.Transform.Position, model.Transform.Position);
        var box = model.GetAllBelow<Renderer>().Aggregate(itself, (all, part) => all.Union(part.Bounds));
        var height = HeightFor(box.Size) + ModelMargin;
        Fly(box.Center + centerOffset - DownScreen(height * AsideModel), height / 2, ShortFlight, Eases.OutQuad);
    }
}
