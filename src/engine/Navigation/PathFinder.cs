using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Finds ways over a <see cref="NavMesh"/>. Keeps its tables, so that a search makes no garbage but the way itself.
/// </summary>
sealed class PathFinder(NavMesh mesh)
{
    record struct Step(int Round, float Cost, int From, int Gate, Vector2 Entry, bool IsClosed);

    readonly Step[] steps = new Step[mesh.Fields.Count];
    readonly PriorityQueue<int, float> open = new();
    readonly List<NavMesh.Gate> gates = [];
    readonly List<int> chain = [];
    int round;

    /// <summary>Fills the corners of the way, the target last. False when no way leads there.</summary>
    public bool Find(Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        corners.Clear();
        var start = mesh.FindField(from, mask, 4, out var first);
        var end = mesh.FindField(to, mask, 4, out var last);
        if (start < 0 || end < 0 || !Search(start, end, new(first.X, first.Z), new(last.X, last.Z), mask)) return false;
        Tighten(first, last, corners);
        return true;
    }

    bool Search(int start, int end, Vector2 from, Vector2 to, int mask)
    {
        round++;
        open.Clear();
        steps[start] = new(round, 0, -1, -1, from, false);
        open.Enqueue(start, 0);
        while (open.TryDequeue(out var at, out _))
        {
            if (steps[at].IsClosed) continue;
            steps[at].IsClosed = true;
            if (at == end)
            {
                Collect(end);
                return true;
            }
            var (cost, entry) = (steps[at].Cost, steps[at].Entry);
            var ways = mesh.Fields[at].Gates;
            for (var i = 0; i < ways.Count; i++)
            {
                var gate = ways[i];
                if ((mask >> mesh.Fields[gate.To].Area & 1) == 0) continue;
                var through = Nearest(gate, entry, to);
                var newCost = cost + Vector2.Distance(entry, through);
                ref var next = ref steps[gate.To];
                if (next.Round == round && next.Cost <= newCost) continue;
                next = new(round, newCost, at, i, through, false);
                open.Enqueue(gate.To, newCost + Vector2.Distance(through, to));
            }
        }
        return false;
    }

    /// <summary>Where the straight line to the target crosses the gate, or the end of the gate that is nearest to it.</summary>
    static Vector2 Nearest(NavMesh.Gate gate, Vector2 from, Vector2 to)
    {
        var (edge, way) = (gate.B - gate.A, to - from);
        var cross = way.X * edge.Y - way.Y * edge.X;
        var part = MathF.Abs(cross) < 1e-5f
            ? Vector2.Dot(from - gate.A, edge) / edge.LengthSquared()
            : (way.Y * (from.X - gate.A.X) - way.X * (from.Y - gate.A.Y)) / -cross;
        return gate.A + edge * Math.Clamp(part, 0.05f, 0.95f);
    }

    void Collect(int end)
    {
        chain.Clear();
        gates.Clear();
        for (var at = end; at >= 0; at = steps[at].From) chain.Add(at);
        chain.Reverse();
        for (var i = 1; i < chain.Count; i++) gates.Add(mesh.Fields[chain[i - 1]].Gates[steps[chain[i]].Gate]);
    }

    /// <summary>Pulls the chain of gates tight like a string.</summary>
    void Tighten(Vector3 first, Vector3 last, List<Vector3> corners)
    {
        var target = new Vector2(last.X, last.Z);
        var apex = new Vector2(first.X, first.Z);
        var (left, right) = (apex, apex);
        var (leftGate, rightGate, passed) = (0, 0, 0);
        for (var i = 0; i <= gates.Count; i++)
        {
            var (nextLeft, nextRight) = i < gates.Count ? (gates[i].A, gates[i].B) : (target, target);
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (apex == right || Turn(apex, left, nextRight) < 0) (right, rightGate) = (nextRight, i);
                else
                {
                    Corner(left, leftGate);
                    (apex, right, i) = (left, left, leftGate);
                    rightGate = leftGate;
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) <= 0)
            {
                if (apex == left || Turn(apex, right, nextLeft) > 0) (left, leftGate) = (nextLeft, i);
                else
                {
                    Corner(right, rightGate);
                    (apex, left, i) = (right, right, rightGate);
                    leftGate = rightGate;
                }
            }
        }
        Corner(target, gates.Count);

        // Also stops at every change of plate on the way, because the ground bends there.
        void Corner(Vector2 point, int gate)
        {
            var from = corners.Count > 0 ? new Vector2(corners[^1].X, corners[^1].Z) : new Vector2(first.X, first.Z);
            for (; passed < gate; passed++)
            {
                var (a, b) = (mesh.Fields[chain[passed]], mesh.Fields[chain[passed + 1]]);
                if (a.Plate == b.Plate) continue;
                var crossing = Nearest(gates[passed], from, point);
                Add(crossing, a);
                if (MathF.Abs(mesh.HeightAt(a, crossing) - mesh.HeightAt(b, crossing)) > 0.02f) Add(crossing, b);
            }
            Add(point, mesh.Fields[chain[Math.Min(gate, chain.Count - 1)]]);
        }

        void Add(Vector2 point, NavMesh.Field field)
        {
            var corner = new Vector3(point.X, mesh.HeightAt(field, point), point.Y);
            if (corners.Count == 0 || Vector3.DistanceSquared(corners[^1], corner) > 1e-4f) corners.Add(corner);
        }
    }

    /// <summary>Above 0 when c lies to the left of the way from a to b.</summary>
    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
