using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>The crates that planes drop in battles, and their parachutes.</summary>
internal static class Supplies
{
    private const string Red = "C8402C", White = "EFE9DC";
    private const float Side = 2.4f, CanopyRadius = 3.6f, CanopyFoot = 6.2f;
    private const int Gores = 12;

    /// <summary>A crate with red straps, which tell it from common crates.</summary>
    public static Model Crate()
    {
        const string board = "B98A55", frame = "7C5A34";
        var wall = new Shape();
        for (int i = 0; i < 4; i++)
            wall.Add(Shape.Box(Side - 0.3f, 0.5f, 0.08f, 0.02f).Move(0, (i - 1.5f) * 0.53f, Side / 2 - 0.08f)
                .Paint(board).Blend("6E4F2E", 0.16f * (i * 7 % 3)));
        foreach (int end in new[] { -1, 1 })
            wall.Add(Shape.Box(0.26f, Side, 0.12f).Move(end * (Side / 2 - 0.13f), 0, Side / 2 - 0.06f).Paint(frame),
                Shape.Box(Side, 0.26f, 0.13f).Move(0, end * (Side / 2 - 0.13f), Side / 2 - 0.06f).Paint(frame),
                Shape.Box(0.3f, Side + 0.06f, 0.05f, 0.01f).Move(end * 0.5f, 0, Side / 2 + 0.02f).Paint(Red));

        var crate = Shape.Box(Side - 0.2f, Side - 0.2f, Side - 0.2f, 0).Paint("3A2A18").Add(wall.Copy().Turn(-90, 0, 0));
        for (int i = 0; i < 4; i++) crate.Add(wall.Copy().Turn(0, i * 90, 0));
        return new Model { Stands = true, ShadeReach = 0.8f }.Part("Model", crate.Move(0, Side / 2, 0));
    }

    /// <summary>An open parachute above the crate, its lines tied to the corners.</summary>
    public static Model Parachute()
    {
        var rings = new Ring[7];
        for (int i = 0; i < rings.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.PI / 2 / (rings.Length - 1));
            rings[i] = new Ring(CanopyFoot + 2.3f * sine, CanopyRadius * MathF.Max(cosine, 0.04f), CanopyRadius * MathF.Max(cosine, 0.04f));
        }
        var canopy = Shape.Loft(Gores * 2, rings).Paint(White).Paint(Red, (middle, _) => Gore(middle) % 2 == 0);
        canopy.Blend("5A3A30", point => point.Y < CanopyFoot + 0.01f ? 0.25f : 0);

        for (int i = 0; i < Gores; i++)
        {
            var (sine, cosine) = MathF.SinCos((i + 0.5f) * MathF.Tau / Gores);
            var corner = new Vector3(MathF.Sign(cosine), 0, MathF.Sign(sine)) * (Side / 2 - 0.1f) + new Vector3(0, Side, 0);
            canopy.Add(Shape.Stick(corner, new Vector3(cosine * CanopyRadius, CanopyFoot, sine * CanopyRadius) * new Vector3(0.98f, 1, 0.98f),
                0.025f, 0.025f, 3).Paint("D8D0BE"));
        }
        return new Model { ShadeReach = 1.5f, Shade = 0.5f }.Part("Model", canopy);
    }

    /// <summary>The number of the gore at a place. A gore is two sides of the canopy wide; the sides begin half a side after the x axis.</summary>
    private static int Gore(Vector3 position) => (int)MathF.Floor((MathF.Atan2(position.Z, position.X) / MathF.Tau + 1) * Gores - 0.25f);
}
