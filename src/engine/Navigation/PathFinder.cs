using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A* search on a <see cref="NavMesh"/>. Reuses its buffers, so that a search does not allocate.</summary>
sealed class PathFinder(NavMesh mesh)
{
    /// <summary>How much longer a detour may be than the way along an obstacle.</summary>
    const float TightCost = 4;

    /// <summary>How far away an agent beside an obstacle looks for ground with room.</summary>
    const float MaxStepOut = 0.5f;

    record struct Step(int SearchId, float Cost, int From, int Portal, Vector2 Entry, bool IsClosed);

    readonly Step[] steps = new Step[mesh.Regions.Count];
    readonly PriorityQueue<int, float> open = new();
    readonly List<NavMesh.Portal> portals = [];
    readonly List<int> chain = [];
    int searchId;

    /// <summary>Writes the corners of the path, ending with the target. Returns false if there is no path.</summary>
    /// <param name="keepsClear">Keep clear of obstacles and edges where there is room.</param>
    /// <param name="isUnderWay">Go on from here, instead of first stepping to ground with room, which can lie behind.</param>
    public bool Find(Vector3 from, Vector3 to, int mask, bool keepsClear, bool isUnderWay, List<Vector3> corners)
    {
        corners.Clear();
        var start = mesh.FindRegion(from, mask, 4, out var first);
        var end = mesh.FindRegion(to, mask, 4, out var last);
        if (start < 0 || end < 0) return false;
        var target = last;
        if (keepsClear && start != end)
        {
            var source = first;
            if (!isUnderWay) StepOut(ref start, ref first, target, mask);
            StepOut(ref end, ref last, source, mask);
            if (first != source) corners.Add(first);
        }
        if (!Search(start, end, new(first.X, first.Z), new(last.X, last.Z), mask, keepsClear ? TightCost : 1))
        {
            corners.Clear();
            return false;
        }
        Straighten(first, last, corners);
        if (last != target) corners.Add(target);
        return true;
    }

    /// <summary>
    /// Moves the end of a path from beside an obstacle to the nearest ground with room, slanting towards the other end.
    /// </summary>
    void StepOut(ref int region, ref Vector3 place, Vector3 otherEnd, int mask)
    {
        if (!mesh.Regions[region].IsTight) return;
        var from = new Vector2(place.X, place.Z);
        var best = MaxStepOut;
        foreach (var portal in mesh.Regions[region].Portals)
        {
            var next = mesh.Regions[portal.To];
            if (next.IsTight || (mask >> next.Area & 1) == 0) continue;
            var edge = Vector2.Normalize(portal.B - portal.A);
            var (along, length) = (Vector2.Dot(from - portal.A, edge), Vector2.Distance(portal.A, portal.B));
            var distance = Vector2.Distance(from, portal.A + edge * Math.Clamp(along, 0, length));
            if (distance >= best) continue;
            best = distance;
            var slant = MathF.CopySign(distance, Vector2.Dot(new Vector2(otherEnd.X, otherEnd.Z) - from, edge));
            var exit = portal.A + edge * Math.Clamp(along + slant, 0, length);
            region = portal.To;
            place = new(exit.X, next.HeightAt(exit), exit.Y);
        }
    }

    bool Search(int start, int end, Vector2 from, Vector2 to, int mask, float tightCost)
    {
        searchId++;
        open.Clear();
        steps[start] = new(searchId, 0, -1, -1, from, IsClosed: false);
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var at, out _))
        {
            if (steps[at].IsClosed) continue;
            steps[at].IsClosed = true;
            if (at == end)
            {
                Collect(end, from);
                return true;
            }
            var (cost, entry) = (steps[at].Cost, steps[at].Entry);
            var exits = mesh.Regions[at].Portals;
            var weight = mesh.Regions[at].IsTight ? tightCost : 1;
            for (var i = 0; i < exits.Count; i++)
            {
                var portal = exits[i];
                if ((mask >> mesh.Regions[portal.To].Area & 1) == 0) continue;
                var through = Nearest(portal, entry, to);
                var newCost = cost + Vector2.Distance(entry, through) * weight;
                ref var next = ref steps[portal.To];
                if (next.SearchId == searchId && next.Cost <= newCost) continue;
                next = new(searchId, newCost, at, i, through, IsClosed: false);
                open.Enqueue(portal.To, newCost + Vector2.Distance(through, to));
            }
        }
        return false;
    }

    /// <summary>The point of the portal that is nearest to the straight line to the target.</summary>
    static Vector2 Nearest(NavMesh.Portal portal, Vector2 from, Vector2 to)
    {
        var (edge, direction) = (portal.B - portal.A, to - from);
        var cross = direction.X * edge.Y - direction.Y * edge.X;
        var part = MathF.Abs(cross) < 1e-5f
            ? Vector2.Dot(from - portal.A, edge) / edge.LengthSquared()
            : (direction.Y * (from.X - portal.A.X) - direction.X * (from.Y - portal.A.Y)) / -cross;
        return portal.A + edge * Math.Clamp(part, 0.05f, 0.95f);
    }

    void Collect(int end, Vector2 from)
    {
        chain.Clear();
        portals.Clear();
        for (var at = end; at >= 0; at = steps[at].From) chain.Add(at);
        chain.Reverse();

        // Where plates overlap, the start can lie beyond the first portal, which would turn the funnel inside out.
        while (chain.Count > 1 && mesh.Regions[chain[1]].Nearest(from) == from) chain.RemoveAt(0);
        for (var i = 1; i < chain.Count; i++) portals.Add(mesh.Regions[chain[i - 1]].Portals[steps[chain[i]].Portal]);
    }

    /// <summary>Straightens the path through the portals with the funnel algorithm.</summary>
    void Straighten(Vector3 first, Vector3 last, List<Vector3> corners)
    {
        var target = new Vector2(last.X, last.Z);
        var apex = new Vector2(first.X, first.Z);
        var (left, right) = (apex, apex);
        var (leftPortal, rightPortal, passed) = (0, 0, 0);
        for (var i = 0; i <= portals.Count; i++)
        {
            var (nextLeft, nextRight) = i < portals.Count ? (portals[i].A, portals[i].B) : (target, target);
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (apex == right || Turn(apex, left, nextRight) < 0) (right, rightPortal) = (nextRight, i);
                else
                {
                    Corner(left, leftPortal);
                    apex = left;
                    right = left;
                    i = leftPortal;
                    rightPortal = leftPortal;
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) <= 0)
            {
                if (apex == left || Turn(apex, right, nextLeft) > 0) (left, leftPortal) = (nextLeft, i);
                else
                {
                    Corner(right, rightPortal);
                    apex = right;
                    left = right;
                    i = rightPortal;
                    leftPortal = rightPortal;
                }
            }
        }
        Corner(target, portals.Count);

        // Also adds a corner wherever the path changes plates, because the slope can change there.
        void Corner(Vector2 point, int portal)
        {
            var from = corners.Count > 0 ? new Vector2(corners[^1].X, corners[^1].Z) : new Vector2(first.X, first.Z);
            for (; passed < portal; passed++)
            {
                var (a, b) = (mesh.Regions[chain[passed]], mesh.Regions[chain[passed + 1]]);
                if (a.Plate == b.Plate) continue;
                var crossing = Nearest(portals[passed], from, point);
                Add(crossing, a);
                if (MathF.Abs(a.HeightAt(crossing) - b.HeightAt(crossing)) > 0.02f) Add(crossing, b);
            }
            Add(point, mesh.Regions[chain[Math.Min(portal, chain.Count - 1)]]);
        }

        void Add(Vector2 point, NavMesh.Region region)
        {
            var corner = new Vector3(point.X, region.HeightAt(point), point.Y);
            if (corners.Count == 0 || Vector3.DistanceSquared(corners[^1], corner) > 1e-4f) corners.Add(corner);
        }
    }

    /// <summary>Positive if c is to the left of the line from a to b.</summary>
    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
