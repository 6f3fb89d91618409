namespace Vorrelund.Engine;

/// How a material answers light: the word that its shader knows, when it is drawn, and the numbers that Mesh.Set may change.
internal sealed record Surface(string Name, ShaderWords Word = 0, bool Blended = false, bool Shadow = true, bool TwoSided = false, bool Last = false, params string[] Numbers)
{
    private static readonly Surface[] sAll =
    [
        new("Solid"),
        new("Glow", ShaderWords.Glow, Shadow: false),
        new("Clear", ShaderWords.Clear, Blended: true, Shadow: false),
        new("Shadow", ShaderWords.Clear | ShaderWords.Glow, Blended: true, Shadow: false),      // dark whatever light falls on it
        new("Leaves", ShaderWords.Leaves),
        new("Ground", ShaderWords.Ground, Shadow: false, Last: true),
    ];

    public static Surface Of(string material)
    {
        if (Array.Find(sAll, surface => surface.Name == material) is { } known) return known;
        if (material != "") Log.Once($"There is no material \"{material}\"");
        return sAll[0];
    }
}
