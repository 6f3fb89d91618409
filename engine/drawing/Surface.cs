namespace Vorrelund.Engine;

/// <summary>How a material answers light: the word that its shader knows, and when it is drawn.</summary>
internal sealed record Surface(string Name, ShaderWords Word = 0, bool Blended = false, bool Shadow = true, bool TwoSided = false, bool Last = false)
{
    /// <summary>What Mesh.Set may change: at most four.</summary>
    public string[] Numbers { get; private init; } = [];

    /// <summary>Left out at the low level.</summary>
    public bool OnlyFine { get; private init; }

    /// <summary>Shines through, but is flat on the ground: below all else that does, so it needs no sorting.</summary>
    public bool Lying { get; private init; }

    /// <summary>The files that decide about its points and its pixels.</summary>
    public string Vertex { get; private init; } = "solid";
    public string Fragment { get; private init; } = "solid";

    private static readonly Surface[] sAll =
    [
        new("Solid"),
        new("Glow", ShaderWords.Glow, Shadow: false),
        new("Clear", ShaderWords.Clear, Blended: true, Shadow: false),
        new("Shadow", ShaderWords.Clear | ShaderWords.Glow, Blended: true, Shadow: false) { Lying = true },      // takes no light
        new("Leaves", ShaderWords.Leaves),
        new("Ground", ShaderWords.Ground, Shadow: false, Last: true),

        // Its points' alpha is how shallow it is: foam gathers there.
        new("Water", ShaderWords.Clear, Shadow: false, Last: true) { Fragment = "water" },

        // Drifting clouds, as thick as its points' alpha says.
        new("Mist", ShaderWords.Clear, Blended: true, Shadow: false, TwoSided: true) { Fragment = "mist" },

        // Around a circle of so many units: the wall at its edge, what lies on the ground beyond, and what drifts above that.
        new("PoisonWall", ShaderWords.Clear, Blended: true, Shadow: false, TwoSided: true) { Fragment = "poison", Numbers = ["_Radius"] },
        new("Poison", ShaderWords.Clear | ShaderWords.Ground, Blended: true, Shadow: false) { Fragment = "poison", Numbers = ["_Radius"] },
        new("PoisonMist", ShaderWords.Clear | ShaderWords.Ground, Blended: true, Shadow: false)
            { Fragment = "poison", Numbers = ["_Radius"], OnlyFine = true },

        // Flat on the ground, 20 units wide: what lies within an angle before it; and the shade over all that lies outside an angle and a range.
        new("Sector", ShaderWords.Inside, Blended: true, Shadow: false) { Vertex = "wedge", Fragment = "sector", Numbers = ["_OpenAngle"] },
        new("Vision", Blended: true, Shadow: false)
        {
            Vertex = "wedge", Fragment = "vision", Numbers = ["_OpenAngle", "_VisibleRange", "_ShadowAlpha"],
        },

        // Full of holes, and gone at a threshold of 1. The scale is that of the holes; 0 counts as 1.
        new("Dissolve", ShaderWords.Dissolve) { Numbers = ["_DissolveThreshold", "_DissolveScaleX", "_DissolveScaleY"] },
    ];

    public static IReadOnlyList<Surface> All => sAll;

    public static Surface Of(string material)
    {
        if (Array.Find(sAll, surface => surface.Name == material) is { } known) return known;
        if (material != "") Log.Once($"There is no material \"{material}\"");
        return sAll[0];
    }
}
