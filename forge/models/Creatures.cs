using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>The creatures of the zombie mode. They have the bones of people, and clips of their own.</summary>
internal static class Creatures
{
    private const string Bone = "E4D8BC";

    /// <summary>A colour that no person wears: it tells the common creatures from teammates in the dark.</summary>
    private const string Blight = "FF2E9A";

    /// <summary>The colours that creatures have lost: the white and brown of eyes, and the gold of a buckle.</summary>
    private static readonly string[] sLost = ["FBF6EE", "4A3223", "FFFFFF", "C9A24B"];

    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Husk"] = Husk, ["Runner"] = Runner, ["Bloat"] = Bloat, ["Antler"] = Antler,
    };

    /// <summary>The common creature, in what is left of ordinary clothes. Crystals grow out of it.</summary>
    private static Model Husk() => Make(new Person
        {
            Skin = "C7A9C4", Shirt = "4A3F4E", Trim = "2E2733", Trousers = "38323F", Boots = "2A2329", HairColor = "4A3F4E", Sleeve = 0.6f,
        }, 1, new Manner(Speed: 5, Stride: 0.62f, Grounded: 0.5f, Stoop: 12, Reach: 0.9f), Growth);

    /// <summary>A thin and quick creature with claws.</summary>
    private static Model Runner() => Make(new Person
        {
            Build = -1, Skin = "D8C2CE", Shirt = "3A2A36", Trim = "2A1E28", Trousers = "33292F", Boots = "A58A98", HairColor = "3A2A26",
            Sleeve = 0.2f,
        }, 0.92f, new Manner(Speed: 9, Stride: 0.8f, Grounded: 0.3f, Stoop: 34, Reach: 0.45f),
        bones => Claws(bones, 0.34f, "3A2E2A").Add(Ridge(bones)));

    /// <summary>A swollen and slow creature.</summary>
    private static Model Bloat() => Make(new Person
        {
            Build = 1, Skin = "9AAE5E", Shirt = "B9B08C", Trim = "7E7656", Trousers = "5A4E63", Boots = "3E3630", HairColor = "4A5230", Sleeve = 0.3f,
        }, 1.3f, new Manner(Speed: 3.5f, Stride: 0.5f, Grounded: 0.62f, Stoop: -4, Reach: 0.6f), Boils, Swell);

    /// <summary>The largest creature, with fur, claws and antlers on its skull.</summary>
    private static Model Antler() => Make(new Person
        {
            Build = 1, Skin = "3E342C", Shirt = "4E4034", Trim = "352B24", Trousers = "3E342C", Boots = "2A2320", HairColor = "3E342C", Sleeve = 0.9f,
        }, 1.75f, new Manner(Speed: 6, Stride: 0.7f, Grounded: 0.5f, Stoop: 20, Reach: 0.3f),
        bones => Claws(bones, 0.42f, Bone).Add(Spikes(bones, "2A2320", 0.34f), Mane(bones), Skull(bones)),
        point => point with { X = point.X * (1 + 0.16f * Rise(point.Y, 1.9f, 2.5f)) });

    private static Model Make(Person person, float size, Manner manner, Func<Skeleton, Shape> more, Func<Vector3, Vector3>? grow = null)
    {
        var model = new Model { Crease = 62, ShadeReach = 0.6f, Shade = 0.7f };
        var bones = new Skeleton(model, 0.43f + 0.02f * person.Build);
        var clothed = new PersonBody(person, bones);
        var body = clothed.Make().Add(clothed.Trousers());
        if (grow != null) body.Warp(grow);
        // Nothing about them is bright any more but their eyes.
        body.Paint(color => sLost.Contains(color) ? "2A221C" : color).Blend("3A3026", Dirt);
        model.Part("Body", body.Add(more(bones)).Add(Face(bones)));
        CreatureClips.AddTo(model, bones, manner with { Speed = manner.Speed / size });
        return model.Grow(size);
    }

    private static float Dirt(Vector3 position) =>
        0.6f * Rise(MathF.Sin(position.X * 9 + position.Y * 4) * MathF.Sin(position.Y * 7 - position.Z * 8), -0.1f, 0.6f);

    /// <summary>
    /// Glowing crystals that have burst one side of the skull, the other shoulder and the back, where the camera sees them from above.
    /// </summary>
    private static Shape Growth(Skeleton bones)
    {
        var skull = Cluster(new(0.07f, 3.42f, -0.03f), new(0.35f, 1, -0.25f), 0.24f, 0.44f);
        var body = Cluster(new(-0.34f, 2.6f, -0.04f), new(-0.45f, 1, -0.2f), 0.22f, 0.46f)
            .Add(Cluster(new(0.12f, 2.45f, -0.16f), new(0.15f, 0.55f, -1), 0.24f, 0.42f));
        return PersonHead.Place(skull).Follow(bones.Head).Add(body.Follow(bones.Spine)).Paint(Blight).Glow(1);
    }

    /// <summary>A thick crystal in the middle, thinner ones around it that lean outwards.</summary>
    private static Shape Cluster(Vector3 root, Vector3 towards, float wide, float length)
    {
        var cluster = new Shape();
        for (int i = 0; i < 8; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            float aside = i == 0 ? 0 : 0.6f + 0.05f * i;
            var outwards = new Vector3(sine, 0, cosine) * aside;
            var from = root + outwards * wide * 0.7f;
            var way = Vector3.Normalize(Vector3.Normalize(towards) + outwards * 0.7f);
            cluster.Add(Shape.Stick(from, from + way * length * (1.15f - 0.35f * aside - 0.1f * (i % 3)), 0.14f - 0.05f * aside, 0.02f, 5));
        }
        return cluster;
    }

    /// <summary>A ridge from the forehead over the skull and down the back.</summary>
    private static Shape Ridge(Skeleton bones)
    {
        var crest = new Shape();
        for (int i = 0; i < 6; i++)
        {
            var (sine, cosine) = MathF.SinCos((40 - 27 * i) * MathF.PI / 180);
            var outwards = new Vector3(0, cosine, sine);
            var root = new Vector3(0, 3.28f, 0) + outwards * 0.22f;
            crest.Add(Shape.Stick(root, root + (outwards + new Vector3(0, 0, -0.5f)) * 0.24f, 0.085f, 0.01f, 5));
        }
        return PersonHead.Place(crest).Follow(bones.Head).Add(Spikes(bones, Blight, 0.19f)).Paint(Blight).Glow(1);
    }

    /// <summary>Eyes that glow in the dark, and an open mouth.</summary>
    private static Shape Face(Skeleton bones)
    {
        var face = Shape.Ball(0.062f, 0.068f, 0.035f, 7, 4).Move(0.11f, 3.17f, 0.25f).Both().Paint("FFC23D").Glow(3)
            .Add(Shape.Ball(0.085f, 0.06f, 0.04f, 9, 6).Move(0, 2.985f, 0.235f).Paint("2A0E0C"));
        for (int tooth = -2; tooth <= 2; tooth++)
            face.Add(Shape.Box(0.02f, 0.026f, 0.012f, 0).Move(tooth * 0.027f, 3.018f - 0.004f * tooth * tooth, 0.272f - 0.003f * tooth * tooth)
                .Paint(Bone));
        return PersonHead.Place(face).Follow(bones.Head);
    }

    /// <summary>Three claws at the end of each hand.</summary>
    private static Shape Claws(Skeleton bones, float length, string color)
    {
        var claws = new Shape();
        foreach (var (arm, x) in new[] { (bones.RightArm, 1), (bones.LeftArm, -1) })
            for (int i = -1; i <= 1; i++)
            {
                var direction = Skeleton.ArmDirection * new Vector3(x, 1, 1);
                var from = arm.End.ModelPosition + direction * 0.2f + new Vector3(0, 0, 0.07f * i);
                claws.Add(Shape.Stick(from, from + direction * length + new Vector3(-0.1f * x, 0, 0.05f * i), 0.035f, 0.004f, 5).Paint(color)
                    .Follow(arm.End));
            }
        return claws;
    }

    /// <summary>Bones or tufts of fur that stand out down the back.</summary>
    private static Shape Spikes(Skeleton bones, string color, float length)
    {
        var spikes = new Shape();
        for (int row = 0; row < 7; row++)
            for (int side = -2; side <= 2; side++)
            {
                if (length < 0.2f && side != 0) continue;
                var from = new Vector3(side * 0.13f, 1.8f + row * 0.14f, -0.17f + 0.02f * side * side);
                var tip = from + new Vector3(side * 0.06f, 0.03f * (row - 4), -length * (1 - 0.1f * side * side));
                spikes.Add(Shape.Stick(from, tip, 0.09f, 0.005f, 5));
            }
        return spikes.Paint(color).Follow(point => PersonBody.TrunkHold(bones, point));
    }

    /// <summary>A mane that hangs over chest and shoulders.</summary>
    private static Shape Mane(Skeleton bones)
    {
        var mane = new Shape();
        for (int i = 0; i < 42; i++)
        {
            int row = i / 14;
            var (sine, cosine) = MathF.SinCos((i + row * 0.5f) * MathF.Tau / 14);
            var from = new Vector3(sine * (0.24f + 0.14f * row), 2.78f - 0.1f * row, cosine * (0.17f + 0.06f * row));
            mane.Add(Shape.Stick(from, from + new Vector3(sine * 0.22f, -0.36f, cosine * 0.16f), 0.1f, 0.01f, 5)
                .Paint(i % 3 == 0 ? "5E4C3C" : "463A30"));
        }
        return mane.Follow(bones.Spine);
    }

    private static Shape Skull(Skeleton bones)
    {
        var skull = Shape.Loft(10, new(0, 0.13f, 0.11f, Square: 0.3f), new(0.3f, 0.17f, 0.14f, Square: 0.3f), new(0.55f, 0.27f, 0.22f, Square: 0.2f),
                new(0.85f, 0.33f, 0.3f, Square: 0.1f), new(1.12f, 0.27f, 0.26f), new(1.25f, 0.12f, 0.12f))
            .Turn(-62, 0, 0).Move(0, 2.92f, 0.86f).Paint(Bone)
            .Blend("8A7658", point => 0.6f * Rise(point.Z, 0.4f, 0.9f))
            .Add(Shape.Ball(0.1f, 0.09f, 0.1f, 8, 5).Move(0.22f, 3.3f, 0.33f).Paint("1A1512").Both(),
                Shape.Ball(0.055f, 0.055f, 0.05f, 6, 4).Move(0.25f, 3.32f, 0.4f).Paint("FF7A2A").Glow(3.5f).Both());
        // Each tine grows out of the beam that leads up and outwards.
        Vector3[] beam = [new(0.14f, 3.5f, 0.02f), new(0.5f, 3.85f, -0.12f), new(0.85f, 4.3f, -0.1f), new(0.95f, 4.85f, 0.12f)];
        var antlers = Shape.Tube(6, (beam[0], 0.08f), (beam[1], 0.075f), (beam[2], 0.06f), (beam[3], 0.01f));
        foreach (var (from, to) in new[] { (beam[1], new Vector3(0.55f, 4.25f, 0.35f)), (beam[2], new(1.35f, 4.6f, 0.05f)),
            (beam[2], new(0.7f, 4.8f, -0.3f)), (beam[1], new(0.95f, 3.85f, 0.2f)) })
            antlers.Add(Shape.Stick(from, to, 0.055f, 0.006f, 5));
        return skull.Add(antlers.Paint("A58C66").Blend(Bone, point => Rise(point.Y, 3.8f, 4.8f)).Both()).Follow(bones.Head);
    }

    private static Shape Boils(Skeleton bones)
    {
        var boils = new Shape();
        for (int i = 0; i < 11; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 2.4f);
            var position = Swell(new Vector3(0.41f * sine, 1.75f + i * 0.075f, 0.27f * cosine));
            boils.Add(Shape.Ball(0.1f + i % 3 * 0.03f, 0.1f, 0.1f, 7, 5).Move(position).Paint("C8E05A").Glow(0.9f));
        }
        return boils.Follow(point => PersonBody.TrunkHold(bones, point));
    }

    /// <summary>Moves a point of the trunk outwards, for a belly and a back to match. The arms stay as they are.</summary>
    private static Vector3 Swell(Vector3 position)
    {
        float belly = MathF.Exp(-MathF.Pow((position.Y - 2.05f) / 0.42f, 2)) * Rise(0.72f - MathF.Abs(position.X), 0, 0.2f);
        return new Vector3(position.X * (1 + 0.75f * belly), position.Y, position.Z * (1 + 1.25f * belly) + 0.1f * belly);
    }
}
