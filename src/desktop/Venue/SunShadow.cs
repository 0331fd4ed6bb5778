using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The sun's two shadow maps. The static one is redrawn only when the sun, the meshes or the view changed enough; the one for
/// moving objects is redrawn every frame.
/// </summary>
sealed class SunShadow : IDisposable
{
    /// <summary>How far towards the sun, beyond the visible ground, shadow casters are included.</summary>
    const float CasterDistance = 40;

    readonly ShaderProgram cast = ShaderProgram.Of("static", "cast");
    readonly RenderTarget staticMap;
    readonly RenderTarget movingMap;
    readonly float stepCosine;
    Vector3 right, up, sun;
    Vector3 low, high;

    /// <param name="stepDegrees">The shadows follow the sun in steps of this angle.</param>
    public SunShadow(int size, float stepDegrees)
    {
        stepCosine = MathF.Cos(float.DegreesToRadians(stepDegrees));
        staticMap = new RenderTarget(size, size, withDepth: true);
        movingMap = new RenderTarget(size / 2, size / 2, withDepth: true);
    }

    /// <summary>The view of both shadow maps.</summary>
    public ViewFrame Frame { get; private set; }

    public Vector3 ToSun => sun;

    /// <summary>Updates the static shadow map. Returns true if the sun moved.</summary>
    /// <param name="bounds">The region that receives shadows; null for the visible floors of the venue.</param>
    public bool Update(Vector3 toSun, in ViewFrame view, Box? bounds, StaticScene scene, int layers)
    {
        var hasMoved = Vector3.Dot(toSun, sun) < stepCosine;
        var oldRight = right;
        if (hasMoved) sun = toSun;
        right = Vector3.Normalize(Vector3.Cross(sun, view.Forward));
        up = Vector3.Cross(sun, right);
        var (min, max) = bounds is { } box ? InSunAxes(box) : Ground(view);
        var fits = !hasMoved && right == oldRight && Vector3.Max(min, low) == min && Vector3.Min(max, high) == max &&
            (high - low).Length() < (max - min).Length() * 2;
        if (!fits) Fit(min, max);
        if (!fits) Draw(scene, layers, -Vector2.One, Vector2.One);
        else if (scene.Changes.Count > 0) DrawChanges(scene, layers);
        return hasMoved;
    }

    /// <summary>Binds and clears the shadow map for moving objects.</summary>
    public void BeginMoving()
    {
        movingMap.Begin().Clear();
    }

    public void Bind(ShaderProgram program) => program
        .SetTexture("staticShadow", staticMap.Depth).SetTexture("movingShadow", movingMap.Depth)
        .Set("toSun", Frame.ToClip).Set("sunDirection", sun)
        .Set("sunTexel", new Vector2(0.5f) / Frame.Spread).Set("sunReach", Frame.Depth.Y);

    public void Dispose()
    {
        staticMap.Dispose();
        movingMap.Dispose();
    }

    void Fit(Vector3 min, Vector3 max)
    {
        var margin = (max - min) * 0.15f;
        low = min - margin;
        high = max + margin;
        var (center, half) = ((low + high) / 2, (high - low) / 2);
        var at = right * center.X + up * center.Y + sun * center.Z;
        Frame = ViewFrame.Orthographic(right, up, -sun, at, new(half.X, half.Y), half.Z + CasterDistance);
    }

    void DrawChanges(StaticScene scene, int layers)
    {
        var (min, max) = (Vector2.One, -Vector2.One);
        foreach (var change in scene.Changes)
        {
            var (low, high) = Frame.Cover(change);
            min = Vector2.Min(min, low);
            max = Vector2.Max(max, high);
        }
        min = Vector2.Max(min, -Vector2.One);
        max = Vector2.Min(max, Vector2.One);
        if (min.X < max.X && min.Y < max.Y) Draw(scene, layers, min, max);
    }

    /// <summary>Redraws a part of the static shadow map, given by its corners from −1 to 1.</summary>
    void Draw(StaticScene scene, int layers, Vector2 min, Vector2 max)
    {
        var (from, to) = ((min + Vector2.One) / 2 * staticMap.Size, (max + Vector2.One) / 2 * staticMap.Size);
        staticMap.Begin();
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)from.X, (int)from.Y, (int)(to.X - from.X) + 1, (int)(to.Y - from.Y) + 1);
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableDepthTest();
        cast.Use().Set("toClip", Frame.ToClip);
        foreach (var cell in scene.In(Frame.Part((min + max) / 2, (max - min) / 2), layers)) cell.Solid.Draw();
        Rlgl.DisableDepthTest();
        Rlgl.DisableScissorTest();
    }

    Vector3 InSunAxes(Vector3 point) => new(Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, sun));

    (Vector3 Min, Vector3 Max) InSunAxes(Box box) => (InSunAxes(box.Center) - box.Size / 2, InSunAxes(box.Center) + box.Size / 2);

    /// <summary>The bounds, in the sun's axes, of everything visible between the lowest and the highest floor.</summary>
    (Vector3 Min, Vector3 Max) Ground(in ViewFrame view)
    {
        const float Lowest = -2, Highest = 13, Farthest = 90;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, y) = ((corner & 1) * 2 - 1, (corner & 2) - 1);
            var from = view.Origin + view.Right * (view.Spread.X * x) + view.Up * (view.Spread.Y * y);
            var direction = view.Forward + view.Right * (view.Fan.X * x) + view.Up * (view.Fan.Y * y);
            foreach (var height in (ReadOnlySpan<float>)[Lowest, Highest])
            {
                var distance = (height - from.Y) / direction.Y;
                if (view.Fan != default && distance is not (> 0 and < Farthest)) distance = Farthest;
                var place = InSunAxes(from + direction * distance);
                min = Vector3.Min(min, place);
                max = Vector3.Max(max, place);
            }
        }
        return (min, max);
    }
}
