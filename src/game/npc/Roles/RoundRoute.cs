/*
 * Turns a row's point types into scene points, either several different ones of one type or one
 * per listed type. Types without a usable point are logged and left out, so the round can be
 * shorter than the row asks, or empty.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Draws the points of a role's round from its row's "targetPoint_type".</summary>
static class RoundRoute
{
    /// <summary>"41#41#41" gives three different points of one type; "7_8" gives a random point of each type.</summary>
    public static IEnumerable<Transform> Of(AIAction role, RowData row)
    {
        var area = role.Place.AreaOf(row);
        if (row.List("targetPoint_type") is [var type, _, ..] entries) return Distinct(role, area, type.ToInt(), entries.Length);
        // The query is lazy: points are looked up, and misses logged, on each enumeration.
        return row.GetValue("targetPoint_type").Split('_').Select(type => Any(role, area, type.ToInt())).OfType<Transform>();
    }

    static Transform[] Distinct(AIAction role, string area, int type, int count)
    {
        // The copy keeps the shuffle from reordering the list that PointManager returned.
        Transform[] points = [.. PointManager.GetAllMovePointTran(area, type) ?? []];
        role.World.Random.Shuffle(points);
        // All or nothing: with two points for "41#41#41" the round is empty.
        if (points.Length >= count) return points[..count];
        var problem = points.Length == 0 ? "null" : "num error";
        LogUtil_qbt.LogError($"AI-- pointTran is {problem} at action:{role.ActionId},name:{role.Name}");
        return [];
    }

    static Transform? Any(AIAction role, string area, int type)
    {
        var point = PointManager.GetMovePointTranWhetherOrNotUse(area, type);
        if (point == null) LogUtil_qbt.LogError($"AI-- pointTran is null:{area},pointType:{type},name:{role.Name}");
        return point;
    }
}
