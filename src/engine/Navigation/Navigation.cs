using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Owns the current scene's navigation mesh and moves all agents.</summary>
public sealed class Navigation : IFrameService
{
    const float SameTrackEnd = 0.15f;

    readonly List<NavAgent> agents = [];
    readonly List<NavPlate> plates = [];
    readonly List<NavObstacle> obstacles = [];
    readonly List<NavTrack> tracks = [];
    readonly Avoidance avoidance = new();
    PathFinder? finder;
    NavMesh? mesh;
    bool hasChanged;

    public Phase Phase => Phase.Motion;

    /// <summary>The mesh, rebuilt on first use after a plate or an obstacle has changed.</summary>
    public NavMesh? Mesh
    {
        get
        {
            if (hasChanged) Mesh = BuildMesh();
            return mesh;
        }
        set
        {
            mesh = value;
            finder = value == null ? null : new PathFinder(value);
            hasChanged = false;
        }
    }

    /// <summary>Writes the corners of a path into the list. Returns false if there is no path.</summary>
    /// <param name="keepsClear">See <see cref="NavAgent.KeepsClear"/>.</param>
    /// <param name="isUnderWay">Whether the path replaces one from which an agent has strayed.</param>
    public bool FindPath(
        Vector3 from, Vector3 to, int mask, List<Vector3> corners, bool keepsClear = true, bool isUnderWay = false)
    {
        if (Mesh != null) return finder!.Find(from, to, mask, keepsClear, isUnderWay, corners);
        corners.Clear();
        return false;
    }

    /// <summary>The track that ends at a position, if there is one.</summary>
    public NavTrack? TrackTo(Vector3 position)
    {
        foreach (var track in tracks)
            if (Vector3.Distance(track.To, position) < SameTrackEnd)
                return track;
        return null;
    }

    public void RunFrame(World world)
    {
        avoidance.BeginFrame(agents);
        for (var i = 0; i < agents.Count; i++) agents[i].Walk(world.Time.Delta, avoidance);
    }

    internal void Add(NavAgent agent) => agents.Add(agent);

    internal void Remove(NavAgent agent) => agents.Remove(agent);

    internal void Add(NavTrack track) => tracks.Add(track);

    internal void Remove(NavTrack track) => tracks.Remove(track);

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

    NavMesh BuildMesh()
    {
        // A small radius is enough, because footprints are already rounded outwards to whole cells.
        var ground = new NavMesh(cell: 0.25f, radius: 0.1f, clearance: 0.28f, minIslandArea: 6);
        foreach (var plate in plates) plate.AddTo(ground);
        foreach (var obstacle in obstacles) obstacle.AddTo(ground);
        return ground.Build();
    }
}
