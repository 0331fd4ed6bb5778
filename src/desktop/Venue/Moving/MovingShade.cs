/*
 * Draws one screen rectangle per moving object into a texture that starts out white. Draw has Add
 * pack each item into three vectors, uploads them all at once and issues a single instanced draw,
 * with the static layer and the sun shadow bound to the program. The vector list is rebuilt on
 * each call.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Computes the shadows and ambient occlusion that moving objects cast on the static layer. Only the pixels around each object
/// are shaded.
/// </summary>
sealed class MovingShade : IDisposable
{
    readonly RenderTarget target;
    readonly ShaderProgram program;
    readonly FloatBuffer spots = new();
    readonly List<Vector4> instances = [];
    readonly uint array = Rlgl.LoadVertexArray();

    public MovingShade(Quality quality, int width, int height)
    {
        target = new RenderTarget(width, height, withDepth: false, RenderTarget.Color).Smooth();
        program = ShaderProgram.Of("spot", "spot", "SEARCH_POINTS 6", $"BLUR_POINTS {quality.BlurPoints}",
            quality.HasRoundShadows ? "ROUND_SHADOWS" : "SHAPED_SHADOWS");
    }

    /// <summary>Red is the remaining sunlight, green the remaining sky light.</summary>
    public uint Texture => target[0];

    public void Draw(in ViewFrame view, StaticLayer staticLayer, SunShadow shadow, IReadOnlyList<MovingSpot> items)
    {
        target.Begin().Clear(255);
        instances.Clear();
        foreach (var item in items) Add(item, view, shadow.ToSun);
        // With no items the cleared target already means full light, and the blend state stays
        // untouched.
        if (instances.Count == 0) return;
        spots.Fill(CollectionsMarshal.AsSpan(instances));
        Blending.Darken();
        view.Bind(program.Use());
        staticLayer.Bind(program);
        shadow.Bind(program);
        spots.Bind(array, vectors: 3);
        Rlgl.DrawVertexArrayInstanced(0, 6, instances.Count / 3);
        Rlgl.DisableVertexArray();
        Blending.None();
    }

    public void Dispose()
    {
        target.Dispose();
        spots.Dispose();
        Rlgl.UnloadVertexArray(array);
    }

    void Add(in MovingSpot item, in ViewFrame view, Vector3 toSun)
    {
        var box = item.Bounds;
        // Shifts the box away from the sun until its top has dropped by its height. The 0.3 floor
        // limits the length under a low sun: height 3 gives a factor of at most 10.
        var shadow = toSun * (box.Size.Y / MathF.Max(toSun.Y, 0.3f));
        var reach = new Vector3(0.5f);
        var all = box.Union(new(box.Min - shadow, box.Max - shadow));
        var (min, max) = view.Cover(new(all.Min - reach, all.Max + reach));
        // Three vectors per item, in this order; the binding and the instance count in Draw rely
        // on that number.
        instances.Add(new(min, max.X, max.Y));
        instances.Add(new(item.Center, item.Rotation.X));
        instances.Add(new(item.HalfSize, item.Rotation.Y));
    }
}
