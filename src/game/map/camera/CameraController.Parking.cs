using System.Collections;
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The car park lies before the house: each of its spaces is looked at by itself, and the way back is longer.</summary>
public sealed partial class CameraController
{
    const string ParkingArea = "parking_area";
    const float ParkingSize = 12;

    /// <summary>The lines of facilities that are parking spaces.</summary>
    static readonly string[] parkingSpaces = ["10201", "20201"];

    Vector3 lastParkingSpace;
    bool isAtParking;

    /// <summary>Flies to the space that can be had next, or to the one that has just been bought.</summary>
    IEnumerator LookParkingSpace(int facilityId, bool upgradeSuccess)
    {
        var space = lastParkingSpace;
        if (upgradeSuccess) yield return null;
        lastParkingSpace = ParkingSpace(facilityId);
        Fly((upgradeSuccess ? space : lastParkingSpace) + offset, ParkingSize, ShortFlight, Engine.Eases.OutQuad);
    }

    /// <summary>Whether a facility is a parking space of which there can be more.</summary>
    bool WantsParkingSpace(int facilityId, bool enter)
    {
        var (tables, area) = (GlobalDataManater.Tables, facilityId / 100);
        if (tables.Row("SceneArea", area)?.GetValue("area_id") != ParkingArea) return false;
        isAtParking = true;
        var item = tables.Row("SceneAreaItem", tables.Row("SceneAreaFacility", facilityId).Int("itemId"));
        if (item == null || !parkingSpaces.Contains(item.GetValue("list_id"))) return false;
        var level = Player.GetRegionById($"{area}").ItemDatas.FirstOrDefault(facility => facility.ItemId == item.id).Level;
        if (!enter && level < item.Int("lv_max")) return true;
        lastParkingSpace = ParkingSpace(facilityId);
        return false;
    }

    Vector3 ParkingSpace(int facilityId) =>
        Places?.GetNextPointBySceneAreaFacilityID(facilityId)?.Transform.Position ?? lastParkingSpace;

    /// <summary>How far the camera goes back to the house when the car park is left.</summary>
    Vector3 WayFromParking()
    {
        var way = shownRegion == ParkingArea ? 40 : isAtParking ? 20 : 0;
        if (shownRegion == ParkingArea) shownRegion = "";
        else isAtParking = false;
        return Aside(way);
    }
}
