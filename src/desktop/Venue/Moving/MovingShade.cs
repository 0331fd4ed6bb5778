using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// What moving things take from the light of the still picture: the sun by their shadows, the sky where they stand close. Only
/// the places around them are worked on.
/// </summary>
sealed class MovingShade : IDisposable
{
    readonly Target target;
    readonly ShaderProgram program;
    readonly FloatBuffer spots = new();
    readonly List<Vector4> numbers = [];
    readonly uint array = Rlgl.LoadVertexArray();

    public MovingShade(Quality quality, int width, int height)
    {
        target = new Target(width, height, false, Target.Color).Smooth();
        program = ShaderProgram.Of("spot", "spot", "SEARCH_POINTS 6", $"BLUR_POINTS {quality.BlurPoints}",
            quality.HasRoundShadows ? "ROUND_SHADOWS" : "SHAPED_SHADOWS");
    }

    /// <summary>Red: how much sun is left; green: how much of the sky.</summary>
    public uint Texture => target[0];

    public void Draw(in ViewFrame view, StillPicture still, SunShadow shadow, IReadOnlyList<MovingSpot> things)
    {
        target.Begin().Clear(255);
        numbers.Clear();
        foreach (var thing in things) Add(thing, view, shadow.ToSun);
        if (numbers.Count == 0) return;
        spots.Fill(CollectionsMarshal.AsSpan(numbers));
        Blending.Darken();
        view.Tell(program.Use());
        still.Tell(program);
        shadow.Tell(program);
        spots.Bind(array, vectors: 3);
        Rlgl.DrawVertexArrayInstanced(0, 6, numbers.Count / 3);
        Rlgl.DisableVertexArray();
        Blending.None();
    }

    public void Dispose()
    {
        target.Dispose();
        spots.Dispose();
        Rlgl.UnloadVertexArray(array);
    }

    void Add(in MovingSpot thing, in ViewFrame view, Vector3 toSun)
    {
        var box = thing.Bounds;
        var shadow = toSun * (box.Size.Y / MathF.Max(toSun.Y, 0.3f));
        var reach = new Vector3(0.5f);
        var all = box.Join(new(box.Min - shadow, box.Max - shadow));
        var (min, max) = view.Cover(new(all.Min - reach, all.Max + reach));
        numbers.Add(new(min, max.X, max.Y));
        numbers.Add(new(thing.Centre, thing.Turn.X));
        numbers.Add(new(thing.Half, thing.Turn.Y));
    }
}
