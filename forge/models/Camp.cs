/*
 * Builds the camp's props from simple shapes; each call returns a new model. Shape operations
 * change the shape in place and act on what it holds so far, so their order matters: a piece added
 * after Paint, Blend or Both is left out of them. Most props pass their still shape to Thing,
 * which makes it the part "Model". What moves hangs on a joint of its own and gets a clip whose
 * function takes a share of the length, from 0 to 1.
 */
using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>The things that stand around in a camp. Fronts look forward.</summary>
internal static class Camp
{
    private const string Metal = "3A3F45", Wood = "6B4A30", Plank = "9A7146", Canvas = "8E8358", DarkCanvas = "6F6742";

    /// <summary>A ridge tent, open in front and lit from inside by a lantern that swings a little.</summary>
    public static Model Tent()
    {
        // Front is half the length, as the tent is centred on the origin: the opening lies at z =
        // 4 and the back wall at -4.
        const float half = 3.3f, wall = 1.5f, ridge = 4.7f, length = 8, front = length / 2;
        var tent = Shape.Profile(length, 0.05f, (-half, 0), (-half + 0.25f, wall), (0, ridge), (half - 0.25f, wall), (half, 0)).Turn(0, 90, 0)
            .Paint(Canvas).Split(1.2f);
        // Colours belong to corners, so this needs the Split above: unsplit panels would have
        // corners only at their edges. The share is 0.55 at the ground, half that at 1.1 and 0 at
        // 2.2.
        tent.Blend(DarkCanvas, point => 0.55f * (1 - point.Y / 2.2f));
        tent.Blend("D0A564", point =>
            0.8f * MathF.Max(0, 1 - (point - new Vector3(0, 1.6f, front - 1.8f)).Length() / 3.6f));      // the light shines through
        // The poles come after both blends and so keep their plain colour.
        foreach (float z in new[] { -front, -1.3f, 1.3f, front })
            tent.Add(Shape.Stick(new Vector3(half - 0.22f, wall, z), new Vector3(0, ridge + 0.02f, z), 0.06f, 0.06f, 5).Paint(DarkCanvas).Both());

        // The lit inside is a thin sheet just in front of the front wall. Its blend is 0 in the
        // bright middle and reaches about 0.63 at a distance of 1.7.
        tent.Add(Shape.Profile(0.06f, 0.01f, (-1.75f, 0.02f), (-1.2f, 1.6f), (0, 4.05f), (1.2f, 1.6f), (1.75f, 0.02f)).Turn(0, 90, 0).Split(0.9f)
            .Move(0, 0, front + 0.02f).Paint("FFD08A")
            .Blend("CE6A22", point => 1 - MathF.Exp(-MathF.Pow((point - new Vector3(0, 2.3f, front)).Length() / 1.7f, 2))).Glow(1.5f));
        tent.Add(Shape.Profile(0.07f, 0.02f, (0, 0.05f), (0.45f, 1.5f), (0.155f, 3.95f), (0.95f, 1.5f), (1.1f, 0.05f)).Turn(0, 90, 0).Turn(0, -16, 0)
            .Move(1.15f, 0, front + 0.1f).Paint("7E7550").Both());
        tent.Add(Shape.Box(1.9f, 0.1f, 0.9f).Move(0, 0.05f, front + 0.5f).Paint("5B4632"),
            Shape.Stick(new(0, 0, front + 0.12f), new(0, ridge + 0.5f, front + 0.12f), 0.06f).Paint("5B4632"));
        // Z carries the sign of the end, so the factors spread both ends outwards: at the front
        // the rope runs from 3.68 to 4.4, where its peg stands.
        foreach (float z in new[] { -front, front })      // ropes and pegs
            tent.Add(Shape.Stick(new(half - 0.3f, wall, z * 0.92f), new(half + 1.9f, 0, z * 1.1f), 0.022f, 0.022f, 4).Paint("B7A888").Both(),
                Shape.Stick(new(half + 1.95f, -0.1f, z * 1.11f), new(half + 1.85f, 0.3f, z * 1.09f), 0.05f, 0.05f, 5).Paint("5B4632").Both());

        var model = Thing(tent, 1.6f);
        var hook = model.Joint("Lantern", null, new Vector3(0.10f, 3.85f, front + 0.28f));
        // The lantern is lowered so that the joint lies at the hook and it swings from there. Its
        // top is at 0.66 - 0.92 = -0.26, and the wire from -0.3 up to 0 overlaps it slightly.
        model.Part("Lamp", LanternShape().Move(0, -0.92f, 0).Add(Shape.Stick(new(0, -0.3f, 0), Vector3.Zero, 0.012f, 0.012f, 4).Paint(Metal)), hook);
        model.Clips.Add(Clip.Make("Swing", 4, true, time => new Pose(model).Turn(hook, 3 * Wave(time), 0, 5 * Wave(2 * time)), 12));
        return model;
    }

    /// <summary>Stones, logs and embers, and flames that dance.</summary>
    public static Model Fire()
    {
        var hearth = new Shape();
        // The sines of i make sizes and distances uneven but the same at each build. The turn is
        // negative because the angle runs from X to Z, so each stone keeps facing outwards.
        for (int i = 0; i < 11; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 11);
            hearth.Add(Shape.Ball(0.26f + 0.05f * MathF.Sin(i * 3), 0.19f, 0.22f, 7, 5, 0.5f).Turn(0, -i * 360f / 11, 0)
                .Move(new Vector3(cosine, 0.12f, sine) * (0.95f + 0.06f * MathF.Sin(i * 5)))
                .Paint((i % 3) switch { 0 => "6F6A63", 1 => "7D766C", _ => "5F5A55" }));
        }
        for (int i = 0; i < 5; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 5 + 0.3f);
            // Sine and cosine are swapped at the upper end, so the logs cross beside the middle
            // and do not all meet in one point. They start to char at height 0.25.
            hearth.Add(Shape.Stick(new(0.72f * cosine, 0.08f, 0.72f * sine), new(0.08f * sine, 0.75f, 0.08f * cosine), 0.1f, 0.085f, 7)
                .Paint("4A3222").Blend("1E1713", point => (point.Y - 0.25f) * 2.4f));
        }
        hearth.Add(Shape.Ball(0.55f, 0.12f, 0.55f, 9, 4).Move(0, 0.06f, 0).Paint("FF5A14").Glow(1.8f));

        var model = Thing(hearth, 0.5f);
        (float X, float Z, float Radius, float Height, string Color, float Brightness, float Lean)[] flames =
        [
            (0, 0, 0.34f, 1.55f, "FF7A1A", 2.2f, 0.12f),
            (0.2f, 0.12f, 0.22f, 1.05f, "FF5E10", 2, 0.16f),
            (-0.2f, 0.08f, 0.23f, 1.2f, "FF5E10", 2, -0.1f),
            (0.02f, -0.2f, 0.2f, 0.9f, "FF6A14", 2, -0.06f),
            (0.02f, 0.02f, 0.19f, 1.0f, "FFD67A", 3.8f, 0.05f),
        ];
        // The joints sit at the foot of the flames, so that Size stretches a flame upwards from
        // the embers. They keep the order of the table, as the loops below pair them by index.
        var joints = flames.Select((flame, i) => model.Joint($"Flame_{i}", null, new Vector3(flame.X, 0.18f, flame.Z))).ToArray();
        for (int i = 0; i < flames.Length; i++)
        {
            var (_, _, radius, height, color, brightness, lean) = flames[i];
            // Lean pushes the upper rings aside, by 0.4 of it at 0.55 of the height and by all of
            // it at the tip.
            var flame = Shape.Loft(6, new(0, radius * 0.55f, radius * 0.55f), new(height * 0.22f, radius, radius),
                new(height * 0.55f, radius * 0.62f, radius * 0.62f, lean * 0.4f), new(height, 0.01f, 0.01f, lean));
            model.Part($"Flame_{i}", flame.Paint(color).Blend("FF3A08", point => 0.7f * (point.Y / height - 0.4f)).Glow(brightness), joints[i]);
        }
        // Each flame stretches and sways at its own pace; all meet again after the clip's length.
        model.Clips.Add(Clip.Make("Burn", 3, true, time =>
        {
            var pose = new Pose(model);
            for (int i = 0; i < joints.Length; i++)
            {
                // The factors of time must stay whole numbers for the loop to close: 7 and 3 for
                // the first flame, 15 and 7 for the last. A flame gets thinner as it grows: at
                // fast = 1 and slow = 0 it is 1.24 high and 0.88 wide.
                float fast = Wave((7 + 2 * i) * time + i * 0.37f), slow = Wave((3 + i) * time + i * 0.61f), thin = 1 - 0.12f * fast;
                pose.Turn(joints[i], 7 * slow, 40 * Wave((2 + i % 3) * time + i * 0.2f), 8 * fast)
                    .Size(joints[i], thin, 1 + 0.24f * fast + 0.14f * slow, thin);
            }
            return pose;
        }));
        return model;
    }

    public static Model Log()
    {
        var log = Shape.Loft(10, new(-1.9f, 0.36f, 0.34f), new(-1.85f, 0.42f, 0.4f), new(0, 0.44f, 0.42f, 0.03f), new(1.85f, 0.4f, 0.4f),
            new(1.9f, 0.35f, 0.34f));
        // The log is built upright and laid along X first. Only then does a normal with a large X
        // mean a sawn end.
        log.Turn(0, 0, 90).Move(0, 0.42f, 0).Paint(Wood).Paint("B98E5E", (_, normal) => MathF.Abs(normal.X) > 0.8f);
        // Added after the ends are painted, so the stub of the branch stays wood all over.
        log.Add(Shape.Stick(new(0.9f, 0.7f, 0.1f), new(1.05f, 1.05f, 0.25f), 0.1f, 0.08f).Paint(Wood));
        return Thing(log.Blend("3C2C1E", point => 0.5f * (1 - point.Y / 0.5f)), 0.8f);
    }

    /// <summary>A folding chair.</summary>
    public static Model Chair()
    {
        const string cloth = "A5532F";
        (Vector3 From, Vector3 To)[] tubes =
        [
            (new(0.64f, 0, 0.5f), new(0.64f, 1, -0.5f)),
            (new(0.64f, 0, -0.55f), new(0.64f, 1, 0.5f)),
            (new(0.64f, 0.95f, -0.5f), new(0.64f, 2.15f, -0.74f)),
            (new(0.64f, 0.95f, 0.45f), new(0.64f, 1.36f, 0.42f)),
        ];
        // Only the right side is built here, armrest and tubes.
        var chair = Shape.Box(0.13f, 0.06f, 0.95f, 0.02f).Move(0.66f, 1.38f, 0).Paint("5B4632");
        foreach (var (from, to) in tubes) chair.Add(Shape.Stick(from, to, 0.045f, 0.045f, 5).Paint(Metal));
        // Both mirrors the side before seat and back are added. Those lie across the middle and
        // would otherwise be doubled.
        chair.Both().Add(Shape.Box(1.25f, 0.07f, 1.05f).Turn(4, 0, 0).Move(0, 0.95f, 0).Paint(cloth),
            Shape.Box(1.25f, 1, 0.07f).Turn(-12, 0, 0).Move(0, 1.65f, -0.62f).Paint(cloth));
        return Thing(chair, 0.7f);
    }

    /// <summary>A stool whose seat turns round once, with whoever sits on it.</summary>
    public static Model Stool()
    {
        var foot = Shape.Lathe(8, (0.09f, 0.05f), (0.07f, 0.12f), (0.06f, 0.62f)).Paint(Metal);
        for (int i = 0; i < 4; i++)
            foot.Add(Shape.Stick(new(0, 0.14f, 0), new(0, 0.05f, 0.52f), 0.05f, 0.04f, 5).Turn(0, 45 + i * 90, 0).Paint(Metal));
        var model = Thing(foot, 0.6f);
        // The foot is 0.62 high, so the seat's joint at 0.6 lets the cushion overlap it and leaves
        // no gap.
        var seat = model.Joint("Seat", null, new Vector3(0, 0.6f, 0));
        // Heights count from the joint, so the wooden base is the lowest 0.08 of the cushion and
        // not of the stool.
        model.Part("Cushion", Shape.Lathe(14, (0.2f, 0), (0.44f, 0.04f), (0.48f, 0.1f), (0.46f, 0.2f), (0.36f, 0.24f), (0, 0.25f)).Paint("A5532F")
            .Paint(Wood, (point, _) => point.Y < 0.08f), seat);
        model.Clips.Add(Clip.Make("Rotate", SpinLength, false, time => new Pose(model).Turn(seat, 0, Spin(time))));
        return model;
    }

    /// <summary>
    /// Spin expects a share of this length. The turn runs from 0.16 to 0.88 of it, about 0.51 to
    /// 2.82, with rest before and after. Whoever sits on the stool must use both to stay on the
    /// seat.
    /// </summary>
    public const float SpinLength = 3.2f;

    /// <summary>How far the stool and the person on it have turned, in degrees.</summary>
    public static float Spin(float time) => 360 * Rise(time, 0.16f, 0.88f);

    public static Model Lantern() => Thing(LanternShape(), 0.3f);
    /// <summary>
    /// Stands on y = 0 and is 0.66 high; the tent's lamp relies on that height. Both belongs to the
    /// wire alone and gives it a twin on the other side.
    /// </summary>
    private static Shape LanternShape() => Shape.Lathe(8, (0.2f, 0), (0.24f, 0.03f), (0.24f, 0.12f), (0.17f, 0.16f)).Paint(Metal).Add(
        Shape.Lathe(8, (0.15f, 0.16f), (0.17f, 0.3f), (0.14f, 0.46f)).Paint("FFCF80").Glow(3.4f),
        Shape.Lathe(8, (0.17f, 0.46f), (0.22f, 0.5f), (0.1f, 0.6f), (0.05f, 0.66f)).Paint(Metal),
        Shape.Stick(new Vector3(0.2f, 0.12f, 0), new Vector3(0.18f, 0.55f, 0), 0.018f, 0.018f, 4).Paint(Metal).Both());

    /// <summary>A string of small lamps from the origin forwards, between two things that hold it. It sways in the evening wind.</summary>
    public static Model LampString()
    {
        const float length = 16, sag = 1.5f;
        const int lamps = 11;
        // A parabola that is 0 at both ends and lowest in the middle: at 0.5 it gives -4 * 1.5 *
        // 0.25 = -1.5 at z = 8.
        static Vector3 At(float share) => new(0, -4 * sag * share * (1 - share), length * share);

        var cord = Shape.Tube(3, [.. Enumerable.Range(0, 13).Select(i => (At(i / 12f), 0.022f))]).Paint("1E2023");
        for (int i = 0; i < lamps; i++)
        {
            // The half keeps the lamps off the ends: the first hangs at z = 0.73, the last at
            // 15.27 and the sixth at the lowest point.
            var at = At((i + 0.5f) / lamps);
            cord.Add(Shape.Lathe(5, (0.045f, -0.10f), (0.045f, 0)).Move(at).Paint("1E2023"),
                Shape.Lathe(6, (0.03f, -0.31f), (0.085f, -0.24f), (0.075f, -0.15f), (0.035f, -0.10f)).Move(at).Paint(i % 3 == 1 ? "FFB45E" : "FFD98F")
                    .Glow(3.2f));
        }
        // With Shade at 0 the Baker skips occlusion altogether and leaves the colours at full
        // light. Thing is not used, as the string hangs and does not stand.
        var model = new Model { Shade = 0 };
        var ends = model.Joint("Ends");
        model.Part("Model", cord, ends);
        // Turning about Z swings the cord around the straight line between its ends. Both ends lie
        // on that line and so stay where they are held.
        model.Clips.Add(Clip.Make("Sway", 5, true, time => new Pose(model).Turn(ends, 0, 0, 5 * Wave(time) + 2 * Wave(3 * time)), 12));
        return model;
    }

    /// <summary>A table with a map, a radio and a mug.</summary>
    public static Model Table()
    {
        var table = new Shape();
        // Planks 0.42 wide at steps of 0.44 leave gaps of 0.02. Their top is at 1.6, which the
        // heights of the things on the table are based on.
        for (int i = 0; i < 4; i++) table.Add(Shape.Box(3.4f, 0.1f, 0.42f, 0.02f).Move(0, 1.55f, -0.66f + i * 0.44f)
            .Paint(i % 2 == 0 ? Plank : "8C653D"));
        table.Add(Shape.Stick(new(1.3f, 0, 0.7f), new(1.3f, 1.5f, -0.6f), 0.07f).Paint(Wood).Both(),
            Shape.Stick(new(1.3f, 0, -0.7f), new(1.3f, 1.5f, 0.6f), 0.07f).Paint(Wood).Both());
        // The map is split first, so that the test for green has small faces to choose from. The
        // radio and its lit dial share the turn of -14 degrees, which keeps the dial flat on the
        // front.
        table.Add(Shape.Box(1.3f, 0.015f, 0.95f, 0).Split(0.3f).Turn(0, 8, 0).Move(-0.35f, 1.615f, 0.05f).Paint("DCCFA6")
            .Paint("A9B37A", (point, _) => MathF.Sin(point.X * 9 + point.Z * 5) > 0.5f),
            Shape.Box(0.7f, 0.48f, 0.3f, 0.05f).Turn(0, -14, 0).Move(1.05f, 1.85f, -0.25f).Paint("56613F"),
            Shape.Box(0.22f, 0.14f, 0.02f, 0).Turn(0, -14, 0).Move(0.90f, 1.9f, -0.09f).Paint("FFC46A").Glow(1.6f),
            Shape.Stick(new Vector3(1.3f, 2.05f, -0.35f), new Vector3(1.45f, 3.1f, -0.42f), 0.014f, 0.008f, 4).Paint(Metal),
            Shape.Lathe(8, (0.1f, 0), (0.11f, 0.24f), (0.09f, 0.24f), (0.08f, 0.06f)).Move(0.45f, 1.6f, 0.42f).Paint("C8502F"));
        return Thing(table, 0.8f);
    }

    public static Model Crate()
    {
        const float size = 2;
        const string board = "A87D4B", frame = "7C5A34";
        var side = new Shape();
        // The remainder varies the boards without chance: i * 7 % 3 gives 0, 1, 2, 0, so the
        // shares of the darker colour are 0, 0.18, 0.36 and 0.
        for (int i = 0; i < 4; i++) side.Add(Shape.Box(size - 0.3f, 0.375f, 0.08f, 0).Move(0, -0.63f + i * 0.42f, size / 2 - 0.07f).Paint(board)
            .Blend("6E4F2E", 0.18f * (i * 7 % 3)));
        foreach (int end in new[] { -1, 1 })
            side.Add(Shape.Box(0.24f, size, 0.12f).Move(end * (size / 2 - 0.12f), 0, size / 2 - 0.06f).Paint(frame),
                Shape.Box(size, 0.24f, 0.13f).Move(0, end * (size / 2 - 0.12f), size / 2 - 0.06f).Paint(frame));

        // The dark core shows between the boards. The lid is the same side tipped upwards; lowered
        // by 0.012, its frame does not share the plane of the uprights' ends, where the two would
        // flicker.
        var crate = Shape.Box(size - 0.2f, size - 0.2f, size - 0.2f, 0).Paint("3A2A18").Add(side.Copy().Turn(-90, 0, 0).Move(0, -0.012f, 0));
        // Turn works in place, so each wall needs its own copy; without it the turns would add up.
        for (int i = 0; i < 4; i++) crate.Add(side.Copy().Turn(0, i * 90, 0));
        return Thing(crate.Move(0, size / 2, 0), 0.7f);
    }

    /// <summary>
    /// The pairs are radius and height. Two ribs stand out to 0.7, and the last point drops from
    /// 2.05 back to 2, which gives the rim an inner edge.
    /// </summary>
    public static Model Barrel() =>
        Thing(Shape.Lathe(14, (0.6f, 0), (0.66f, 0.05f), (0.66f, 0.62f), (0.7f, 0.66f), (0.7f, 0.74f), (0.66f, 0.78f), (0.66f, 1.3f), (0.7f, 1.34f),
        (0.7f, 1.42f), (0.66f, 1.46f), (0.66f, 2), (0.6f, 2.05f), (0.56f, 2))
        .Paint("4F6B6E").Blend("7A4A30", point => 0.5f * MathF.Max(0, MathF.Sin(point.X * 4 + point.Y * 3) - 0.3f)), 0.7f);

    public static Model Sandbags()
    {
        var wall = new Shape();
        // The fixed seed gives the same wall at each build. Another random call in the loop would
        // shift all later bags.
        var random = new Random(4);
        // Rows hold 4, 3 and 4 bags. The middle row is moved by half a bag, so its bags lie over
        // the joints of the row below: -1.12, 0 and 1.12 over -1.68, -0.56, 0.56 and 1.68.
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 4 - row % 2; i++)
                wall.Add(Shape.Ball(0.62f, 0.27f, 0.38f, 8, 5, 0.6f).Turn(0, random.Next(-6, 7), random.Next(-3, 4))
                    .Move((i - 1.5f + row % 2 * 0.5f) * 1.12f, 0.25f + row * 0.43f, random.NextSingle() * 0.1f)
                    .Paint((i + row) % 2 == 0 ? "B7A377" : "A8946A"));
        return Thing(wall, 0.6f);
    }

    /// <summary>
    /// Reach becomes the ShadeReach that the Baker passes to its occlusion tests, along with
    /// Stands. It grows with the prop, from 0.3 for the lantern to 1.6 for the tent.
    /// </summary>
    private static Model Thing(Shape shape, float reach) => new Model { Stands = true, ShadeReach = reach }.Part("Model", shape);
}
