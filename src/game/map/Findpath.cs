using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Debug tool for the navigation mesh: a right click sends this object's agent there and draws the path as dots.
/// </summary>
public sealed class Findpath : Component, IUpdate, IBillboards
{
    const float DotSpacing = 0.5f, DotSize = 0.3f, DotHeight = 1;

    readonly List<Billboard> dots = [];
    Vector3[] corners = [];

    /// <summary>The corner that the manual walk has reached last.</summary>
    int moveIndex;

    /// <summary>Walks by <see cref="MoveIngToDestination"/> instead of by the agent, for comparison.</summary>
    public bool IsManual { get; set; }

    /// <summary>Units per second of the manual walk.</summary>
    public float curSpeed { get; set; } = 30;

    /// <summary>Whether the manual walk has corners left.</summary>
    public bool isMove => moveIndex + 1 < corners.Length;

    public Picture? Picture => null;

    public bool IsAdditive => false;

    public int Layer => Object.Layer;

    public Quaternion? Facing => null;

    public ReadOnlySpan<Billboard> Billboards => CollectionsMarshal.AsSpan(dots);

    public void Update()
    {
        if (World.Service<Input>().IsPressed(Key.MouseRight)) FindPathToPointer();
        if (IsManual) MoveIngToDestination();
    }

    /// <summary>One frame of the manual walk along the drawn path.</summary>
    public void MoveIngToDestination()
    {
        if (!isMove) return;
        var offset = corners[moveIndex + 1] - Transform.Position;
        var step = curSpeed * World.Time.Delta;
        if (offset.Length() > step)
        {
            Transform.Position += Vector3.Normalize(offset) * step;
            return;
        }
        Transform.Position = corners[++moveIndex];
        LogUtil_qbt.LogInfo("当前下标：" + moveIndex);
    }

    protected override void OnEnable() => World.Service<DrawList>().Billboards.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Billboards.Remove(this);

    void FindPathToPointer()
    {
        var camera = World.Service<DrawList>().Cameras.FirstOrDefault(camera => camera.Object.Tag == "MainCamera");
        if (camera?.ToRay(World.Service<Input>().Pointer) is not { } ray) return;
        if (!World.Service<Physics>().RayCast(ray, out var hit)) return;
        LogUtil_qbt.LogInfo("点到的物体:" + hit.Object.Name);
        if (Get<NavAgent>() is not { } agent || !agent.SetDestination(hit.Point)) return;
        agent.IsStopped = IsManual;
        corners = [Transform.Position, .. agent.Path];
        moveIndex = 0;
        DrawDots();
        LogUtil_qbt.LogInfo("当前的总下标为：" + corners.Length);
    }

    void DrawDots()
    {
        dots.Clear();
        foreach (var (from, to) in corners.Zip(corners.Skip(1)))
        {
            var length = Vector3.Distance(from, to);
            for (var at = 0f; at < length; at += DotSpacing)
                dots.Add(new(Vector3.Lerp(from, to, at / length) + Vector3.UnitY * DotHeight, new(DotSize), 0, Color.White));
        }
    }
}
