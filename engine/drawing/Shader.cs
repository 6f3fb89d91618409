/*
 * Builds a GPU program from two embedded source texts and sets its uniforms by name. The
 * constructor puts the defined words in front of both texts, and Source resolves their includes.
 * Callers enable the program with Use and then call Set, which finds the place of a name through
 * Locate.
 */
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>A pair of programs that the GPU runs: FILE.vert and FILE.frag of the folder "shaders", with some words defined.</summary>
internal sealed unsafe partial class Shader
{
    private readonly uint mId;
    private readonly Dictionary<string, int> mLocations = [];

    public Shader(string vertex, string fragment, params ReadOnlySpan<string> words)
    {
        // The version line has to come first in GLSL, so the defines follow it, and the source
        // files must not bring their own.
        var head = "#version 330\n" + string.Concat(words.ToArray().Select(word => $"#define {word}\n"));
        fixed (byte* v = Bytes(head + Source(vertex)), f = Bytes(head + Source(fragment))) mId = Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
        // When compiling or linking fails, Raylib may hand back its default shader instead of 0,
        // so both count as failure.
        if (mId == 0 || mId == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"{vertex} and {fragment} do not compile with {string.Join(' ', words!)}");
    }

    /// <summary>The number of the view whose uniforms it got last.</summary>
    public int UploadedFor { get; set; }

    /// <summary>
    /// Has to come before Set: OpenGL writes a uniform into the program that is enabled, whichever
    /// one the location was asked from.
    /// </summary>
    public Shader Use()
    {
        Rlgl.EnableShader(mId);
        return this;
    }

    // ---------- what is the same for all that is drawn; unknown names are ignored

    public void Set(string name, int value) => Rlgl.SetUniform(Locate(name), &value, (int)ShaderUniformDataType.Int, 1);
    public void Set(string name, float value) => Rlgl.SetUniform(Locate(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Locate(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Locate(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values) Rlgl.SetUniform(Locate(name), first, (int)ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) Rlgl.SetUniform(Locate(name), first, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Raylib keeps its matrices in the other order.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Locate(name), Matrix4x4.Transpose(value));

    private int Locate(string name)
    {
        // Unknown names are remembered too, with location -1, which OpenGL skips without an error.
        if (mLocations.TryGetValue(name, out int location)) return location;
        fixed (byte* bytes = Bytes(name)) return mLocations[name] = Rlgl.GetLocationUniform(mId, (sbyte*)bytes);
    }

    // ---------- source texts

    private static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text + '\0');

    private static string Source(string file)
    {
        using var stream = typeof(Shader).Assembly.GetManifestResourceStream(file) ?? throw new FileNotFoundException(file);
        // Included texts are expanded in turn by the same method, so files must not include each
        // other in a circle.
        return Include().Replace(new StreamReader(stream).ReadToEnd(), match => Source(match.Groups[1].Value));
    }

    /// <summary>
    /// Multiline lets ^ and $ match at each line, so an include must fill its line from the first
    /// character to the closing quote.
    /// </summary>
    [GeneratedRegex("""^#include "(.+)"$""", RegexOptions.Multiline)]
    private static partial Regex Include();
}
