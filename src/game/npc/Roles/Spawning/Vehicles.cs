/*
 * Keeps a map supplied with trucks and turns vehicle events into guests standing at a get-off
 * point. CreateTruck is a long-running routine that tops up the trucks whenever the star count
 * changes, while OnEvent receives everything else and picks a handler by the shape of its
 * arguments. The car and bus paths end in LetOff, which hides the difference between the hotel and
 * the other maps. A bus takes two events: CallBus stores the passenger count, and the later
 * GetOffBus event reads it.
 */
using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Sends out the trucks and the bus, and turns arriving vehicles into guests.</summary>
sealed class Vehicles(AIFactory factory)
{
    const string SponsorRole = "107", VipRole = "108", Man = "101", Adult = "101#102", Couple = "101&102";

    /// <summary>Two adults and a child. Scripted NPCs and roles write the choice of the child differently.</summary>
    const string HotelFamily = "101&102&103#104", Family = "101&102&103_104";

    const float BusDoorSeconds = 0.5f;

    /// <summary>
    /// Written when a bus is called and read when it arrives, so a further call before the arrival
    /// replaces the number. Riders already getting off are unaffected, because their routine
    /// received the count as an argument.
    /// </summary>
    int m_busCustomNum;

    /// <summary>The seconds that a truck needs from the edge of the map to its bay.</summary>
    static float TruckReturnTime => Commonmethod.MapId switch
    {
        Define.HotelMapID => 7,
        Define.SeasideMapID => 28,
        _ => 0,
    };

    /// <summary>The seconds until a truck must set off to be back on time; null if it has no shipment.</summary>
    public static float? SecondsUntilReturn(int truck) => Map.orderTransportDataLs
        .Find(shipment => shipment.transportId.ToInt() == truck)?.finishTime - TruckReturnTime;

    /// <summary>Keeps as many trucks as the map's stars allow.</summary>
    public IEnumerator CreateTruck(RowData row)
    {
        var mask = Commonmethod.IsHotel ? Define.AreaMask.HotelTrucks : Define.AreaMask.Trucks;
        var count = 0;
        // Starts at -1 so that the first pass does not depend on the current stars; the wait below
        // then ends as soon as Map.StarNum differs from the value just handled.
        for (var stars = -1; ; stars = Map.StarNum)
        {
            // The count only grows: if the allowance goes from 2 to 3, only truck 3 is created,
            // and a lower allowance removes none. Truck numbers start at 1.
            var allowed = Tables.Row("SceneStar", "star_id", Commonmethod.MapId.ToInt(), "lv", stars).Int("truck");
            while (count < allowed) factory.Spawner.CreateCar(row.RoleType, row.ActionId, ++count, mask);
            yield return Wait.Until(() => Map.StarNum != stars);
        }
    }

    public void OnEvent(object[] args)
    {
        // Arguments must match in order and runtime type; extra trailing ones are accepted, and
        // anything else is silently ignored.
        switch (args)
        {
            case [AIActionEventType.GetOffCar, PointRecord stop, string roleType, string actionId, ..]:
                LetOffPerson(GetOffPoint(stop), roleType, actionId);
                break;
            case [AIActionEventType.GetOffNormalCar, PointRecord stop, string actionId, ..]:
                CreateCompanyCustom(GetOffPoint(stop), actionId);
                break;
            case [AIActionEventType.GetOffBus, PointRecord stop, string actionId, ..]:
                // Ends the camera follow that CallBus began.
                CameraController.Instance.SetFollow(null);
                factory.StartRoutine(CreateCustomDelay(m_busCustomNum, GetOffPoint(stop), actionId));
                break;
            case [AIActionEventType.CallBus, int passengers, ..] when !TutorialManager.IsTutorial:
                CallBus(passengers);
                break;
        }
    }

    static Transform GetOffPoint(PointRecord stop) =>
        PointManager.GetNearPointByPointType(stop.Transform, (int)NPCPointType.GetOffPoint, unUsed: true);

    void CallBus(int passengers)
    {
        m_busCustomNum = passengers;
        if (RoleRows.SpawnRow("taxi") is { } row)
            CameraController.Instance.SetFollow(factory.CreateCar(row.RoleType, row.ActionId, 0), clickStop: true);
    }

    void LetOffPerson(Transform point, string roleType, string actionId)
    {
        var kind = roleType switch
        {
            SponsorRole => NewNPCType.sponsor,
            VipRole => NewNPCType.vip,
            _ => NewNPCType.resident,
        };
        LetOff(kind, roleType, point, actionId, returnCar: true);
    }

    void CreateCompanyCustom(Transform point, string actionId)
    {
        if (Tables.Row("Scene", Commonmethod.MapId)?.GetValue("car_num").Split('_') is not [var min, var max])
        {
            LogUtil_qbt.LogError("AI-- car_num format error in map:" + Commonmethod.MapId);
            return;
        }
        var family = Commonmethod.IsHotel ? HotelFamily : Family;
        // The upper bound of Next is exclusive, hence the + 1. With "2_3" the draw is 2 or 3: 2
        // gives a couple, any other number a family.
        var roles = factory.World.Random.Next(min.ToInt(), max.ToInt() + 1) == 2 ? Couple : family;
        var isTutorialCar = Commonmethod.IsHotel && TutorialStep.Is(NewTutorialType.CreateCar);
        var leader = LetOff(NewNPCType.resident, isTutorialCar ? Man : roles, point, actionId, returnCar: true);
        if (isTutorialCar) NewTutorialManager.Instance?.SetFollowTarget(leader);
    }

    IEnumerator CreateCustomDelay(int num, Transform point, string actionId)
    {
        for (var i = 0; i < num; i++)
        {
            var rider = LetOff(NewNPCType.resident, Adult, point, actionId, returnCar: false);
            if (rider != null) PaymentBudget.Instance.AddExtraPayer(rider);
            // Spaces the riders out at one shared point, even after a null rider: three riders
            // start at 0, 0.5 and 1 second.
            yield return BusDoorSeconds;
        }
    }

    Transform? LetOff(NewNPCType kind, string roles, Transform point, string actionId, bool returnCar)
    {
        // Outside the hotel the kind is not used; only the role string decides who appears.
        if (!Commonmethod.IsHotel) return factory.Spawner.CreateCustom(roles, actionId, returnCar, point: point);
        var party = NPCManager.GetRefreshNPCType(roles);
        var firstRow = Commonmethod.GetActionRow(actionId);
        return NPCManager.NewFormTheCompany(kind, point, firstRow, party, returnCar, isCompany: true, liveRoomName: "");
    }
}
