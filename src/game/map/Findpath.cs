using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Debug tool for the navigation mesh: a right click sends this object's agent there and draws the path as dots.
/// </summary>
public sealed class Findpath : Component, IUpdate, IBillboards
{
    const float Step = 0.5f;

    readonly List<Billboard> dots = [];

    public Picture? Picture => null;

    public bool IsAdditive => false;

    public int Layer => Object.Layer;

    public Quaternion? Facing => null;

    public ReadOnlySpan<Billboard> Billboards => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(dots);

    public void Update()
    {
        var input = World.Service<Input>();
        if (!input.IsPressed(Key.MouseRight)) return;
        var camera = World.Service<DrawList>().Cameras.FirstOrDefault(camera => camera.Object.Tag == "MainCamera");
        if (camera == null || !World.Service<Physics>().RayCast(camera.ToRay(input.Pointer), out var hit)) return;
        LogUtil_qbt.LogInfo("点到的物体:" + hit.Object.Name);
        if (Get<NavAgent>() is not { } agent || !agent.SetDestination(hit.Point)) return;
        Draw([Transform.Position, .. agent.Path]);
    }

    protected override void OnEnable() => World.Service<DrawList>().Billboards.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Billboards.Remove(this);

    void Draw(Vector3[] corners)
    {
        dots.Clear();
        for (var i = 1; i < corners.Length; i++)
        {
            var (from, segment) = (corners[i - 1] + Vector3.UnitY, corners[i] - corners[i - 1]);
            for (var at = 0f; at < segment.Length(); at += Step)
                dots.Add(new(from + Vector3.Normalize(segment) * at, new(0.2f), 0, Color.White));
        }
        LogUtil_qbt.LogInfo("当前的总下标为：" + corners.Length);
    }
}
