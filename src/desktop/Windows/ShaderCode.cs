/*
 * Passes shader sources and uniform names to rlgl as C strings, and sets up textures whose edges
 * do not wrap.
 */
using System.Text;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

static unsafe class ShaderCode
{
    public static uint Load(string vertex, string fragment)
    {
        // Pins both arrays so that the garbage collector cannot move them during the native call.
        fixed (byte* first = Text(vertex), second = Text(fragment)) return Rlgl.LoadShaderCode((sbyte*)first, (sbyte*)second);
    }

    public static int Find(uint program, string uniform)
    {
        fixed (byte* name = Text(uniform)) return Rlgl.GetLocationUniform(program, (sbyte*)name);
    }

    /// <summary>
    /// C# strings carry no terminator in their UTF-8 bytes, so one is appended for the native side.
    /// </summary>
    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}

/// <summary>Creates clamped textures with linear filtering.</summary>
static unsafe class SmoothTexture
{
    const int MagnifyBy = 0x2800, MinifyBy = 0x2801, Linear = 0x2601, WrapAcross = 0x2802, WrapDown = 0x2803, Clamp = 0x812F;

    public static uint Create(int width, int height, void* pixels)
    {
        // Expects four bytes per pixel; there is a single mipmap level, so plain linear filtering
        // is used for shrinking too.
        var texture = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        foreach (var parameter in new[] { MagnifyBy, MinifyBy }) Rlgl.TextureParameters(texture, parameter, Linear);
        foreach (var parameter in new[] { WrapAcross, WrapDown }) Rlgl.TextureParameters(texture, parameter, Clamp);
        return texture;
    }
}
