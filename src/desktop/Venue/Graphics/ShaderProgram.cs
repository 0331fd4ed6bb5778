/*
 * Builds shader programs from embedded sources and shares them: Of returns the cached program for
 * a combination of names and symbols, or compiles it. To draw, call Use first and then the
 * setters, which act on the bound program and return it for chaining. Because programs are shared,
 * uniform values last until someone sets them again. UnloadAll ends the life of every program,
 * including those that other objects still hold.
 */
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Quarnel.Desktop.Venue;

/// <summary>A shader program built from the files in <c>Shaders</c>.</summary>
sealed unsafe partial class ShaderProgram
{
    static readonly Dictionary<string, ShaderProgram> cache = [];

    readonly uint id;
    /// <summary>
    /// Uniform locations by name, so each is looked up once. A name the program lacks is kept as
    /// -1, which OpenGL ignores when setting.
    /// </summary>
    readonly Dictionary<string, int> locations = [];
    /// <summary>
    /// The next free texture slot, counted from 0 after each Use.
    /// </summary>
    int textures;

    ShaderProgram(string vertex, string fragment, ReadOnlySpan<string> defines)
    {
        // The version has to be the first line of a shader, and the symbols must precede the code
        // that tests them.
        var head = new StringBuilder("#version 330\n");
        foreach (var define in defines) head.Append("#define ").Append(define).Append('\n');
        var (vertexCode, fragmentCode) = (Bytes(head + Load(vertex + ".vert")), Bytes(head + Load(fragment + ".frag")));
        fixed (byte* a = vertexCode, b = fragmentCode) id = Rlgl.LoadShaderCode((sbyte*)a, (sbyte*)b);
        // On failure the graphics library may return its default shader, so that id counts as an
        // error too.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader {vertex}, {fragment} does not compile");
    }

    /// <summary>Returns the program for a vertex and a fragment shader, compiling it on first use.</summary>
    /// <param name="defines">Preprocessor symbols: "NAME" or "NAME value".</param>
    public static ShaderProgram Of(string vertex, string fragment, params ReadOnlySpan<string> defines)
    {
        // Gives, for example, "screen|grade|SAMPLES 4|BLOOM". The order of the symbols counts:
        // another order compiles another program.
        var key = string.Join('|', [vertex, fragment, .. defines]);
        if (!cache.TryGetValue(key, out var program)) cache[key] = program = new ShaderProgram(vertex, fragment, defines);
        return program;
    }

    /// <summary>Call before the window closes.</summary>
    public static void UnloadAll()
    {
        foreach (var program in cache.Values) Rlgl.UnloadShaderProgram(program.id);
        cache.Clear();
    }

    /// <summary>Binds the program. Textures must be set again afterwards.</summary>
    public ShaderProgram Use()
    {
        Rlgl.EnableShader(id);
        textures = 0;
        return this;
    }

    public ShaderProgram Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public ShaderProgram Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public ShaderProgram Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public ShaderProgram Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    public ShaderProgram Set(string name, in Matrix4x4 value)
    {
        // System.Numerics keeps the translation in the fourth row, while the graphics library
        // expects it in the fourth column.
        Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));
        return this;
    }

    public ShaderProgram SetTexture(string name, uint texture)
    {
        // The sampler uniform receives the slot, not the texture's id: the first texture after Use
        // gets 0, the second 1.
        var slot = textures++;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        return Set(name, &slot, ShaderUniformDataType.Int);
    }

    ShaderProgram Set(string name, void* value, ShaderUniformDataType type)
    {
        Rlgl.SetUniform(Location(name), value, (int)type, 1);
        return this;
    }

    int Location(string name)
    {
        if (locations.TryGetValue(name, out var location)) return location;
        fixed (byte* text = Bytes(name)) return locations[name] = Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    /// <summary>
    /// Native code reads up to a zero byte, which .NET strings do not supply in their encoded
    /// bytes.
    /// </summary>
    static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text + '\0');

    /// <summary>Reads a shader file and expands its includes.</summary>
    static string Load(string name)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(name + ".glsl")
            ?? throw new FileNotFoundException($"There is no shader {name}");
        using var reader = new StreamReader(stream);
        // Included files are loaded the same way, so includes may nest, but must not form a
        // circle. The name "screen.vert" reads the resource "screen.vert.glsl"; an include leaves
        // out ".glsl" as well.
        return Include().Replace(reader.ReadToEnd(), match => Load(match.Groups[1].Value));
    }

    [GeneratedRegex("#include \"(.+)\"")]
    private static partial Regex Include();
}
