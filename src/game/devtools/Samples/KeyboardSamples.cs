/*
 * Holds two keyboard-driven components. TestTutorial turns a released key into a message on the
 * Bus. TestAI first builds a table of distances between the children of PathNode and has
 * SceneHelper work out the shortest paths in Start; each press of A then asks SceneHelper for a
 * path and walks it point by point.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel.Samples;

/// <summary>Fires tutorial messages from the keyboard.</summary>
public sealed class TestTutorial : Component, IUpdate
{
    static readonly (Key Key, string Message)[] keys =
    [
        (Key.S, "FirstCustomBorn"), (Key.D, "FirstCustomArriveChip"), (Key.F, "FirstCustomStartPlay"), (Key.G, "OpenRegionUI"),
        (Key.E, "SelectItem"), (Key.R, "ClickUpgradeBtn"), (Key.T, "ClickStaffeBtn"), (Key.H, "ClickEmployBtn"),
        (Key.Space, "CloseUI"), (Key.C, "OpenBuildUI"), (Key.V, "ClickBuildBtn"), (Key.B, "CloseBuildUI"),
        (Key.Q, "ShowServerIcon"), (Key.W, "CallServer"),
    ];

    public void Update()
    {
        // If several keys are released in one frame, the earliest in the table wins. Releasing S
        // fires "Msg_TutorialFirstCustomBorn", with the transform of "TestCustom" if the scene has
        // one.
        var (key, message) = Array.Find(keys, entry => World.Service<Input>().IsReleased(entry.Key));
        if (key == Key.None) return;
        var guest = key == Key.S ? World.Scenes.Find("TestCustom")?.Transform : null;
        Bus.Fire("Msg_Tutorial" + message, guest == null ? [] : [guest]);
    }
}

/// <summary>The key A sends a walker to a random point, on the shortest path around the walls.</summary>
public sealed class TestAI : Component, IUpdate
{
    /// <summary>
    /// Two of these add up to 20000, well within an int, where int.MaxValue would overflow as path
    /// lengths are summed.
    /// </summary>
    const int NoEdge = 10000;
    const float SecondsPerUnit = 0.1f;

    public Transform Player = null!, PathNode = null!;

    /// <summary>
    /// Names the point the walker was last sent to, as it is set when the walk begins, not on
    /// arrival.
    /// </summary>
    public int playerPosIndex { get; private set; }

    IReadOnlyList<Transform> Points => PathNode.Children;

    public void Update()
    {
        if (!World.Service<Input>().IsPressed(Key.A)) return;
        // An offset of at least 1 avoids the current point: of 5 points, from index 3, the offsets
        // 1 to 4 lead to 4, 0, 1 and 2. With a single point the offset 1 wraps back to 0.
        var target = (playerPosIndex + World.Random.Next(1, Math.Max(2, Points.Count))) % Points.Count;
        MoveToTarget(SceneHelper.Instance.GetShortestPath(playerPosIndex, target));
        playerPosIndex = target;
    }

    /// <summary>
    /// Walks to the first point, then calls itself with the rest until the list is empty. Time
    /// grows with distance, so the speed is constant: 5 units take 0.5 seconds.
    /// </summary>
    public void MoveToTarget(List<int> pathList)
    {
        if (pathList.Count == 0) return;
        var next = Points[pathList[0]].Position;
        Player.Move(next, Vector3.Distance(Player.Position, next) * SecondsPerUnit).OnComplete(() => MoveToTarget(pathList[1..]));
    }

    protected override void Start()
    {
        var weights = new int[Points.Count, Points.Count];
        for (var from = 0; from < Points.Count; from++)
            for (var to = 0; to < Points.Count; to++)
                weights[from, to] = from == to ? 0 : Weight(Points[from].Position, Points[to].Position);
        SceneHelper.Instance.ShortestPath_Floyd(weights, Points.Count);
        Player.Position = Points[0].Position;
    }

    /// <summary>
    /// The ray ignores the "Point" layer, so only other colliders block an edge. A clear distance
    /// is cut to a whole number, 3.9 to 3. Start skips equal indices, whose zero distance would
    /// spoil the division.
    /// </summary>
    int Weight(Vector3 from, Vector3 to)
    {
        var distance = Vector3.Distance(from, to);
        var ray = new Ray(from, (to - from) / distance);
        return World.Service<Physics>().RayCast(ray, out _, distance, ~Layers.Mask("Point")) ? NoEdge : (int)distance;
    }
}
