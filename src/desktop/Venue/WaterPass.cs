using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Animates pools, the sea and waterfalls on top of their still image in the static layer.</summary>
/// <param name="samples">The shader symbol for the supersampling factor of the target.</param>
sealed class WaterPass(string samples)
{
    const float MaxDepthBias = 1e-4f;

    /// <summary>The shader symbols that select each kind of water; <see cref="MeshParts"/> sorts the surfaces by them.</summary>
    public static readonly string[] Kinds = ["WATER poolColor", "WATER seaColor", "WATER fallColor"];

    readonly ShaderProgram depth = ShaderProgram.Of("static", "cast");
    readonly ShaderProgram[] ripples = [.. Kinds.Select(kind => ShaderProgram.Of("static", "ripple", samples, kind))];

    /// <param name="height">The height of the view in pixels.</param>
    /// <param name="bind">Sets the light, the static layer and the time on a program.</param>
    public void Draw(List<StaticCell> cells, in ViewFrame view, int height, Action<ShaderProgram> bind)
    {
        var toClip = view.ToClip * Matrix4x4.CreateTranslation(0, 0, -BiasFor(view, height));

        // Depth pre-pass: where water surfaces overlap, only the top one may add its light.
        Rlgl.ColorMask(false, false, false, false);
        depth.Use().Set("toClip", toClip);
        foreach (var cell in cells)
            foreach (var batch in cell.Water)
                batch.Draw();
        Rlgl.ColorMask(true, true, true, true);

        Blending.Add();
        for (var kind = 0; kind < ripples.Length; kind++)
        {
            bind(ripples[kind].Use().Set("toClip", toClip));
            foreach (var cell in cells) cell.Water[kind].Draw();
        }
        Blending.None();
    }

    /// <summary>
    /// The depth bias in clip space, so that the same water in the static layer does not hide this pass. That layer's depth may
    /// be off by a pixel; with a larger bias, the pass would also tint the sand along a shallow shore.
    /// </summary>
    static float BiasFor(in ViewFrame view, int height)
    {
        var isOrthographic = view.Fan == Vector2.Zero;
        return isOrthographic ? MathF.Min(MaxDepthBias, 4 * view.Spread.Y / (height * view.Depth.Y)) : MaxDepthBias;
    }
}
