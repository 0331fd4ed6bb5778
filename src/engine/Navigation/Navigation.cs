using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The ground of the scene in play and everybody who walks on it.</summary>
public sealed class Navigation : IFrameWork
{
    readonly List<NavAgent> agents = [];
    PathFinder? finder;
    NavMesh? mesh;

    public Phase Phase => Phase.Motion;

    public NavMesh? Mesh
    {
        get => mesh;
        set => (mesh, finder) = (value, value == null ? null : new PathFinder(value));
    }

    /// <summary>Fills the corners of a way; false when there is none.</summary>
    public bool Find(Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        if (finder != null) return finder.Find(from, to, mask, corners);
        corners.Clear();
        return false;
    }

    public void RunFrame(World world)
    {
        for (var i = 0; i < agents.Count; i++) agents[i].Walk(world.Time.Delta);
    }

    internal void Add(NavAgent agent) => agents.Add(agent);

    internal void Remove(NavAgent agent) => agents.Remove(agent);
}
