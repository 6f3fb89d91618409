namespace Vorrelund.Engine;

/// <summary>What a shader's text may ask for with #ifdef, in capitals there.</summary>
[Flags]
internal enum ShaderWords
{
    Skinned = 1, Textured = 2, Shadow = 4, Lamps = 8, Fog = 16,

    /// <summary>Light at each pixel, kept as light until the picture is finished. Without it: light at each vertex.</summary>
    Fine = 32,

    Glow = 64, Clear = 128, Leaves = 256, Ground = 512, Dissolve = 1024, Inside = 2048,
}

/// <summary>Shaders, made when first needed.</summary>
internal sealed class ShaderLibrary
{
    private readonly Dictionary<(string Vertex, string Fragment, ShaderWords Words), Shader> mShaders = [];

    public Shader Get(string vertex, string fragment, ShaderWords words = 0)
    {
        if (mShaders.TryGetValue((vertex, fragment, words), out var known)) return known;
        var defined = words == 0 ? [] : words.ToString().ToUpperInvariant().Split(", ");
        return mShaders[(vertex, fragment, words)] = new Shader(vertex + ".vert", fragment + ".frag", defined);
    }
}
