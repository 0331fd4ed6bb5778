using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>Blend modes. Set the mode before binding a shader, because the graphics library unbinds the shader here.</summary>
static class Blending
{
    public static void None()
    {
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    public static void Alpha() => Set(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);

    /// <summary>Also covers the destination alpha, which marks moving objects, so that no outline shows through.</summary>
    public static void Premultiplied() =>
        Set(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, targetAlpha: Rlgl.ONE_MINUS_SRC_ALPHA);

    public static void Add() => Set(Rlgl.ONE, Rlgl.ONE, Rlgl.FUNC_ADD);

    /// <summary>Keeps the minimum of source and destination.</summary>
    public static void Darken() => Set(Rlgl.ONE, Rlgl.ONE, Rlgl.MIN);

    /// <summary>The source never adds to the destination alpha.</summary>
    static void Set(int source, int target, int equation, int targetAlpha = Rlgl.ONE)
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(source, target, Rlgl.ZERO, targetAlpha, equation, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
