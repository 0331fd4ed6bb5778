using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Flights to what is of interest, and back to where the player can look around.</summary>
public sealed partial class CameraController
{
    /// <summary>Seconds of a flight to a facility, and of one to a region.</summary>
    const float ShortFlight = 0.5f, LongFlight = 1;

    /// <summary>What is looked at gets that many units of the view more than its own size.</summary>
    const float RoomRoundModel = 20, RoomRoundRegion = 18;

    /// <summary>While a window is open beside something, it stands off the middle by this part of the view.</summary>
    const float AsideModel = 0.25f, AsideRegion = 0.35f;

    Routine? sequence;
    string shownRegion = "";

    IVenuePlaces? Places => World.ServiceOrNull<IVenuePlaces>();

    /// <summary>Flies to a facility, given by its row in "SceneAreaFacility".</summary>
    /// <param name="enter">The window of its area has just been opened.</param>
    /// <param name="upgradSuccess">The facility has just been raised.</param>
    public void LookModel(int facilityId, bool enter, bool upgradSuccess = false)
    {
        if (!IsVenueShown) return;
        TakeOver();
        sequence = StartRoutine(WantsParkingSpace(facilityId, enter)
            ? LookParkingSpace(facilityId, upgradSuccess)
            : LookModelDelay(facilityId));
    }

    /// <summary>Flies to a region of the map.</summary>
    /// <param name="showUI">A window opens over the lower part of the venue; the region is seen above it.</param>
    /// <param name="off">Added to the middle of the region.</param>
    /// <param name="size">The size of the view for a region that has no box.</param>
    public void LookRegion(string regionName, bool showUI = true, Action? callback = null, Vector3 off = default, float size = 20)
    {
        TakeOver();
        if (Places?.GetRegionCentreByName(regionName) is not { } centre || centre == default)
        {
            m_movingToTarget = false;
            return;
        }
        var height = 2 * Main.Size;
        if (Places.GetRegionColliderByName(regionName)?.Get<BoxCollider>() is { } box)
        {
            height = HeightFor(box.Size) + RoomRoundRegion;
            size = height / 2;
        }
        var place = centre + off + centerOffset;
        if (showUI)
        {
            shownRegion = regionName;
            place -= Aside(height * AsideRegion);
        }
        Fly(place, size, LongFlight, Eases.InOutSine, callback);
    }

    /// <summary>Flies to a point of the venue.</summary>
    public void SetTargetPos(Vector3 targetPoint, float cameraSize = 20, Action? callback = null, float time = 0.9f)
    {
        if (!Main.IsAlive()) return;
        TakeOver();
        Fly(targetPoint + offset, cameraSize, time, Eases.InOutSine, callback);
    }

    /// <summary>Leaves what was looked at: the view grows to its full size again, and the player can move it.</summary>
    public void ResetPos()
    {
        ClearTween();
        ResetNormalScene();
        if (!IsVenueShown) return;
        m_movingToTarget = true;
        limits.Fit(ground, largestNear, Main.Aspect);
        var place = Transform.Position + WayFromParking();
        Fly(limits.Keep(place), largestNear, ShortFlight, Eases.OutQuad);
    }

    /// <summary>The ground that a view must be high to show all of something.</summary>
    float HeightFor(Vector3 size) => MathF.Max(size.X, size.Z) * ViewLimits.Diagonal / ViewLimits.Stretch / Main.Aspect;

    /// <summary>A way straight down the picture.</summary>
    static Vector3 Aside(float way) => new(way, 0, way);

    /// <summary>Takes the camera out of the player's hands for a flight.</summary>
    void TakeOver()
    {
        ClearTween();
        ResetNormalScene();
        isFollowing = isHeld = false;
        m_movingToTarget = true;
    }

    void Fly(Vector3 place, float size, float seconds, Ease ease, Action? arrived = null)
    {
        tweens.Add(Transform.MoveLocal(place, seconds).Ease(ease).Unscaled());
        tweens.Add(ZoomTo(size, seconds).Ease(ease).OnComplete(() =>
        {
            m_movingToTarget = false;
            arrived?.Invoke();
        }));
    }

    Tween ZoomTo(float size, float seconds) =>
        Tweens.Number(this, Main.Size, size, seconds, now => UpdateCameraSize(now, checkFrame: false)).Unscaled();

    /// <summary>Flies there in the next frame, when what was raised stands. The player can take over on the way.</summary>
    IEnumerator LookModelDelay(int facilityId)
    {
        yield return null;
        m_movingToTarget = false;
        if (Places?.GetModelBySceneAreaFacilityID(facilityId) is not { } model) yield break;
        var itself = model.Get<Renderer>()?.Bounds ?? new Box(model.Transform.Position, model.Transform.Position);
        var box = model.GetAllBelow<Renderer>().Aggregate(itself, (all, part) => all.Join(part.Bounds));
        var height = HeightFor(box.Size) + RoomRoundModel;
        Fly(box.Centre + centerOffset - Aside(height * AsideModel), height / 2, ShortFlight, Eases.OutQuad);
    }
}
