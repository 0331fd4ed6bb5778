using System.Collections;
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Flights in the car park, where each space is framed separately and the camera returns to the building afterwards.
/// </summary>
public sealed partial class CameraController
{
    const float ParkingSize = 12;

    /// <summary>The list ids of parking spaces.</summary>
    static readonly string[] parkingSpaces = ["10201", "20201"];

    Vector3 lastParkingSpace;
    bool isAtParking;

    /// <summary>Flies to the next space for sale, or to the one just bought.</summary>
    IEnumerator LookParkingSpace(int facilityId, bool upgradeSuccess)
    {
        var space = lastParkingSpace;
        if (upgradeSuccess) yield return null;
        lastParkingSpace = ParkingSpace(facilityId);
        Fly((upgradeSuccess ? space : lastParkingSpace) + offset, ParkingSize, ShortFlight, Engine.Eases.OutQuad);
    }

    /// <summary>Whether a facility is a parking space that can still be upgraded.</summary>
    bool WantsParkingSpace(int facilityId, bool enter)
    {
        var area = FacilityIds.AreaOf(facilityId);
        if (Tables.Row("SceneArea", area)?.GetValue("area_id") != AreaName.Parking) return false;
        isAtParking = true;
        var item = Tables.Row("SceneAreaItem", Tables.Row("SceneAreaFacility", facilityId).Int("itemId"));
        if (item == null || !parkingSpaces.Contains(item.GetValue("list_id"))) return false;
        var level = Player.GetRegionById($"{area}").ItemDatas.FirstOrDefault(facility => facility.ItemId == item.id).Level;
        if (!enter && level < item.Int("lv_max")) return true;
        lastParkingSpace = ParkingSpace(facilityId);
        return false;
    }

    Vector3 ParkingSpace(int facilityId) =>
        Venue.GetNextPointBySceneAreaFacilityID(facilityId)?.Transform.Position ?? lastParkingSpace;

    /// <summary>The offset that returns the camera from the car park to the building.</summary>
    Vector3 OffsetFromParking()
    {
        var distance = shownRegion == AreaName.Parking ? 40 : isAtParking ? 20 : 0;
        if (shownRegion == AreaName.Parking) shownRegion = "";
        else isAtParking = false;
        return DownScreen(distance);
    }
}
