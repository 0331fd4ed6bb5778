using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The point that a role holds, and the region in which it counts as a customer.</summary>
sealed class RolePlace(AIAction role)
{
    string? countedRegion;
    bool hasReserved;

    public PointRecord? Current { get; private set; }

    /// <summary>The point that rows with the point type 0 return to.</summary>
    public Transform? Recorded { get; set; }

    public string AreaOf(RowData row) => row.AreaId == ActionRows.OwnRoom ? role.LiveRoomName : row.AreaId;

    /// <summary>Uses a point without reserving it or being counted.</summary>
    public void Keep(PointRecord? point)
    {
        Leave();
        Current = point;
    }

    /// <summary>Takes a free point of a row. Rows that stand or walk a round keep the point that the role has.</summary>
    public void SetCurPoint(RowData? row)
    {
        if (row == null || Current != null && row.ActionType is AIActionType.FixedPoint or AIActionType.goRound) return;
        Release();
        var area = AreaOf(row);
        Current = Choose(area, row.PointType)?.Record;
        if (Current?.regionName != countedRegion) StopCounting();
        if (Current == null) return;
        if (countedRegion == null && PointManager.IsCalCustomNumPoint(Current.pointType)) StartCounting(Current.regionName);
        // A point that is served at, rather than stood on, can be in use by another waiter.
        hasReserved = !Current.useing && Commonmethod.IsNotOccupy(Current.pointType, Current.regionName);
        if (hasReserved) SetReserved(Current, true);
    }

    public void Leave()
    {
        Release();
        StopCounting();
    }

    static void SetReserved(PointRecord point, bool isReserved)
    {
        point.useing = isReserved;
        if (point.pointType == (int)NPCPointType.NormalCarPoint) Bus.Fire(Msg.UpdateParkNum);
    }

    Transform? Choose(string area, int type) => (NPCPointType)type switch
    {
        NPCPointType.Null => Recorded,
        NPCPointType.SendDishesPoint when role is AIProductRole { ServeCustomPoint: { } customer } =>
            PointManager.GetNearPointByPointType(customer.Transform, type, unUsed: false),
        _ => PointManager.GetMovePointTran(area, type, mark: false),
    };

    void Release()
    {
        if (hasReserved) SetReserved(Current!, false);
        hasReserved = false;
    }

    void StartCounting(string region)
    {
        countedRegion = region;
        AIFactory.Instance.UpdateCustomNum(region, 1);
    }

    void StopCounting()
    {
        if (countedRegion != null) AIFactory.Instance.UpdateCustomNum(countedRegion, -1);
        countedRegion = null;
    }
}
