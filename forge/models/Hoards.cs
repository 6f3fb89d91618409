/*
 * Builds a hoard as a model: the size sets how many stacks stand and how high, and Hoard lays them
 * coin by coin, with the colours and the number of sides that Gold or Silver hands it.
 */
namespace Vorrelund.Forge;

/// <summary>Coins in stacks, from a handful to a fortune: the pictures on the store's cards.</summary>
internal static class Hoards
{
    public const int Sizes = 6;

    private const float Thickness = 0.2f;

    /// <summary>Where the stacks stand, and the share of the full height that each has. Larger hoards have more of them.</summary>
    private static readonly (float X, float Z, float Height)[] sStacks =
    [
        (0, 0, 1), (1.2f, 0.3f, 0.6f), (-1.15f, 0.1f, 0.75f), (0.75f, -1, 0.9f), (0.85f, 1.45f, 0.3f),
        (-0.5f, -1.15f, 1.1f), (1.95f, -0.7f, 0.5f), (-1.5f, 1.25f, 0.35f), (2.05f, 1.15f, 0.22f), (-1.8f, -0.95f, 0.6f),
    ];

    public static Model Gold(int size) => Hoard(size, sides: 8, "FFC83D", "E59F1D", "7A4A06");
    public static Model Silver(int size) => Hoard(size, sides: 18, "C9D6DF", "9FB0BC", "46555F");

    private static Model Hoard(int size, int sides, string bright, string dull, string stamp)
    {
        var hoard = Coin(0).Turn(68, 0, 0).Move(-0.3f, 0.54f, size < 2 ? 0.8f : 1.2f);
        int laid = 0;
        // Sizes 0 to 5 take 1, 2, 4, 6, 8 and 10 stacks. At size 2 the limit for a full stack is
        // 8.4, which makes 9 coins.
        foreach (var (x, z, height) in sStacks.Take(1 + size * 9 / 5))
            for (int level = 0; level < (4 + size * 2.2f) * height; level++)
            {
                laid++;
                // The count runs on from stack to stack, so their coins are not shifted alike, yet
                // each run gives the same picture.
                var (sine, cosine) = MathF.SinCos(laid * 2.4f);
                hoard.Add(Coin(level).Turn(0, 25 * sine, 0).Move(x + 0.05f * sine, level * Thickness, z + 0.05f * cosine));
            }
        return new Model { Stands = true, ShadeReach = 0.3f, Shade = 0.5f }.Part("Coins", hoard);

        // The stamp ends at 0.195, above the sunken face at 0.17 but below the rim at 0.2, so the
        // next coin clears it.
        Shape Coin(int level) => Shape
            .Lathe(sides, (0.52f, 0), (0.58f, 0.04f), (0.58f, Thickness - 0.04f), (0.53f, Thickness), (0.45f, Thickness), (0.43f, Thickness - 0.03f))
            .Turn(0, 22.5f, 0).Paint(level % 2 == 0 ? bright : dull)
            .Add(Shape.Box(0.11f, 0.04f, 0.5f, 0.01f).Turn(0, -22, 0).Move(0.1f, Thickness - 0.025f, 0).Paint(stamp).Both());
    }
}
