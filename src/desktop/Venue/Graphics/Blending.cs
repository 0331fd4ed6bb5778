using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// How what is drawn joins what is there. To be set before the program that draws, as the library lets go of that here.
/// </summary>
static class Blending
{
    /// <summary>The new takes the place of the old.</summary>
    public static void None()
    {
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    /// <summary>The new covers the old by its opacity.</summary>
    public static void Cover() => Set(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);

    /// <summary>The same for colours that are multiplied by their opacity already.</summary>
    public static void CoverMultiplied() => Set(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);

    /// <summary>Light joins light.</summary>
    public static void Add() => Set(Rlgl.ONE, Rlgl.ONE, Rlgl.FUNC_ADD);

    /// <summary>The darker of both stays.</summary>
    public static void Darken() => Set(Rlgl.ONE, Rlgl.ONE, Rlgl.MIN);

    /// <summary>The picture's own opacity always stays as it is.</summary>
    static void Set(int source, int target, int how)
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(source, target, Rlgl.ZERO, Rlgl.ONE, how, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
