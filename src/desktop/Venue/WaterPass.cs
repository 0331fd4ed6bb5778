using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Animates pools and the sea on top of their still image in the static layer.</summary>
/// <param name="samples">The shader symbol for the supersampling factor of the target.</param>
sealed class WaterPass(string samples)
{
    /// <summary>Shader symbols that select a kind of water.</summary>
    public const string Pool = "WATER poolColor", Sea = "WATER seaColor";

    readonly ShaderProgram depth = ShaderProgram.Of("static", "cast");
    readonly ShaderProgram pool = ShaderProgram.Of("static", "ripple", samples, Pool);
    readonly ShaderProgram sea = ShaderProgram.Of("static", "ripple", samples, Sea);

    /// <param name="bind">Sets the light, the static layer and the time on a program.</param>
    public void Draw(List<StaticCell> cells, in ViewFrame view, Action<ShaderProgram> bind)
    {
        // Depth bias, so that the same water in the static layer does not hide this pass.
        var toClip = view.ToClip * Matrix4x4.CreateTranslation(0, 0, -1e-4f);

        // Depth pre-pass: where water surfaces overlap, only the top one may add its light.
        Rlgl.ColorMask(false, false, false, false);
        depth.Use().Set("toClip", toClip);
        foreach (var cell in cells) cell.Pool.Draw();
        foreach (var cell in cells) cell.Sea.Draw();
        Rlgl.ColorMask(true, true, true, true);

        Blending.Add();
        bind(pool.Use().Set("toClip", toClip));
        foreach (var cell in cells) cell.Pool.Draw();
        bind(sea.Use().Set("toClip", toClip));
        foreach (var cell in cells) cell.Sea.Draw();
        Blending.None();
    }
}
