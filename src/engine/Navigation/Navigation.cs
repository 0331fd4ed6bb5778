using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The ground of the scene in play and everybody who walks on it.</summary>
public sealed class Navigation : IFrameWork
{
    readonly List<NavAgent> agents = [];
    readonly List<NavPlate> plates = [];
    readonly List<NavObstacle> obstacles = [];
    PathFinder? finder;
    NavMesh? mesh;
    bool hasChanged;

    public Phase Phase => Phase.Motion;

    /// <summary>The ground; made of the plates and obstacles in the scene, when somebody asks after these have changed.</summary>
    public NavMesh? Mesh
    {
        get
        {
            if (hasChanged) Mesh = Lay();
            return mesh;
        }
        set => (mesh, finder, hasChanged) = (value, value == null ? null : new PathFinder(value), false);
    }

    /// <summary>Fills the corners of a way; false when there is none.</summary>
    public bool Find(Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        if (Mesh != null) return finder!.Find(from, to, mask, corners);
        corners.Clear();
        return false;
    }

    public void RunFrame(World world)
    {
        for (var i = 0; i < agents.Count; i++) agents[i].Walk(world.Time.Delta);
    }

    internal void Add(NavAgent agent) => agents.Add(agent);

    internal void Remove(NavAgent agent) => agents.Remove(agent);

    internal void Add(NavPlate plate)
    {
        plates.Add(plate);
        hasChanged = true;
    }

    internal void Remove(NavPlate plate) => hasChanged |= plates.Remove(plate);

    internal void Add(NavObstacle obstacle)
    {
        obstacles.Add(obstacle);
        hasChanged = true;
    }

    internal void Remove(NavObstacle obstacle) => hasChanged |= obstacles.Remove(obstacle);

    NavMesh Lay()
    {
        // The squares that obstacles cover already reach a little beyond them.
        var ground = new NavMesh(cell: 0.25f, radius: 0.1f, leastIsland: 6);
        foreach (var plate in plates) plate.AddTo(ground);
        foreach (var obstacle in obstacles) obstacle.AddTo(ground);
        return ground.Build();
    }
}
