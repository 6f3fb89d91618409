/*
 * Builds cars, trucks and vans out of simple painted solids, with forward along +z, right along +x
 * and the ground at height 0. A caller picks a function from the table; the builder behind it
 * draws the side outline with Sill, adds glass, trim and load, and hands the finished body to
 * OnWheels, which makes the Model and hangs the wheels on joints of their own. Wheel radius and
 * front axle go to both Sill and OnWheels, so arches and wheels stay in line only while the two
 * calls get the same numbers.
 */
using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>Cars. They drive forward. Wheels have numbers: first those that steer, the right one before the left one.</summary>
internal static class Vehicles
{
    private const string Dark = "25272A", Metal = "3A3E42", Glass = "2A3033", Black = "17181A", Wood = "7A5A3A";

    /// <summary>The colours of a body and of what is set off from it.</summary>
    private readonly record struct Paint(string Body, string Trim);

    /// <summary>
    /// The lambdas in the table read this only when they are called, so the order of the two static
    /// fields does not matter.
    /// </summary>
    private static readonly Paint sHarvest = new("D8912E", "F3E6C4");

    /// <summary>
    /// The values are functions, so nothing is built until one is called, and a second call builds
    /// a second model that can be changed without touching the first.
    /// </summary>
    public static readonly Dictionary<string, Func<Model>> All = new()
    {
        ["Car"] = () => Offroader(new("6E7A4E", "6E7A4E")),
        ["Car_Harvest"] = () => Offroader(sHarvest),
        ["Truck"] = () => Truck(new("4F7482", "E4DCC8")),
        ["Truck_Harvest"] = () => Truck(sHarvest),
        ["Van"] = () => Van(new("E9DFC8", "B4523A")),
        ["Van_Harvest"] = () => Van(sHarvest),
    };

    /// <summary>A boxy car for bad roads, with luggage on its roof and the head lamps on.</summary>
    private static Model Offroader(Paint paint)
    {
        const float radius = 0.86f, rear = -2.5f, front = 2.55f;
        // The points are (z, y) pairs that run once round the side view: Sill gives the lower edge
        // from rear to front, then the list climbs the nose and returns over the top. The glass
        // starts at 2.3, below the bonnet line at 2.4, so no gap opens. Its second Paint takes
        // only faces that look forward: the windscreen's normal has a z of about 0.94, the roof's
        // about 0.01.
        var car = Shape.Profile(3.5f, 0.12f, [.. Sill(-4, 4, radius, rear, front),
                (4.05f, 1.1f), (4.0f, 2.1f), (3.8f, 2.25f), (1.55f, 2.4f), (-3.9f, 2.42f), (-4.05f, 2.3f), (-4.05f, 1.1f)]).Paint(paint.Body).Add(
            Shape.Profile(3.3f, 0.08f, (-3.95f, 2.3f), (1.5f, 2.3f), (0.95f, 3.75f), (-3.85f, 3.8f)).Paint(Glass)
                .Paint("454C4E", (_, normal) => normal.Z > 0.4f),
            Shape.Profile(3.42f, 0.08f, (-4.0f, 3.68f), (1.02f, 3.62f), (0.9f, 3.9f), (-3.95f, 3.94f)).Paint(paint.Trim),
            Pillars(1.66f, 2.35f, 3.75f, paint.Body, (1.48f, 0.98f, 0.10f), (-0.7f, -0.7f, 0.10f), (-2.2f, -2.2f, 0.085f), (-3.92f, -3.85f, 0.18f)));

        car.Add(
            Shape.Box(3.1f, 0.45f, 7.4f, 0).Move(0, 0.85f, 0).Paint(Black),
            Shape.Box(2, 0.7f, 0.12f, 0.04f).Move(0, 1.72f, 4.03f).Paint(Dark),
            Ends(3.5f, 4.1f, -4.1f, 1.38f, 1.75f),
            Shape.Box(0.32f, 0.26f, 0.16f, 0.05f).Move(1.92f, 2.6f, 1.25f).Paint(Dark).Both(),
            Shape.Box(0.05f, 0.06f, 0.26f, 0).Move(1.76f, 2.1f, 0.1f).Paint(Dark).Both(),
            Shape.Box(0.04f, 1.2f, 0.04f, 0).Move(1.745f, 1.7f, -0.7f).Paint(Dark).Both(),
            Shape.Box(0.04f, 1.2f, 0.04f, 0).Move(1.745f, 1.75f, 1.35f).Paint(Dark).Both());
        // Six bars from x = -0.8 to 0.8. They reach z = 4.13 and the dark plate behind them 4.09,
        // so they stand out by 0.04.
        for (int i = 0; i < 6; i++) car.Add(Shape.Box(0.1f, 0.6f, 0.06f, 0).Move(-0.8f + i * 0.32f, 1.72f, 4.1f).Paint(paint.Body));
        // The spare wheel belongs to the body and gets no joint, so it does not count among the
        // numbered wheels. The quarter turn lays its axle along z.
        car.Add(Luggage(), Wheel(radius, 0.5f).Turn(0, -90, 0).Move(0, 2.05f, -4.35f));
        // Front comes before rear here, as the first axle steers, while Sill was given rear before
        // front because its outline must advance along z.
        return OnWheels(car, radius, 1.5f, front, rear);
    }

    /// <summary>A flatbed truck with bales of hay.</summary>
    private static Model Truck(Paint paint)
    {
        const float radius = 1.02f, front = 4.35f;
        // Only the cab has a sill, and it starts at z = 1, so only the front axle gets an arch.
        // The rear axles lie under the open bed.
        var truck = Shape.Profile(3.7f, 0.14f, [.. Sill(1, 5.9f, radius, front),
                (6.0f, 1.3f), (5.95f, 2.6f), (5.7f, 2.85f), (3.9f, 3.1f), (0.5f, 3.15f), (0.5f, 1.2f)]).Paint(paint.Body).Add(
            Shape.Profile(3.5f, 0.1f, (0.55f, 3.05f), (3.75f, 3.05f), (3.2f, 4.72f), (0.6f, 4.75f)).Paint(Glass)
                .Paint("454C4E", (_, normal) => normal.Z > 0.4f),
            Shape.Profile(3.75f, 0.12f, (0.4f, 4.6f), (3.35f, 4.55f), (3.1f, 4.93f), (0.5f, 4.98f)).Paint(paint.Trim),
            Pillars(1.76f, 3.1f, 4.7f, paint.Body, (3.7f, 3.18f, 0.11f), (0.65f, 0.65f, 0.2f)),
            Shape.Box(3.76f, 0.22f, 5, 0.05f).Move(0, 2.55f, 3.1f).Paint(paint.Trim),
            Shape.Box(2.2f, 0.9f, 0.14f, 0.04f).Move(0, 1.95f, 5.97f).Paint(Dark),
            Shape.Box(2.4f, 0.5f, 11.4f, 0).Move(0, 1.15f, -0.1f).Paint(Black),
            Ends(3.9f, 6.05f, -6, 1.45f, 1.95f),
            Shape.Stick(new(-1.5f, 2.9f, 0.2f), new(-1.5f, 5.2f, 0.2f), 0.1f).Paint(Metal));

        // The top of the bed is at 2.12 + 0.11 = 2.23. Hay sets its lower bales by that height, so
        // the two must be moved together.
        truck.Add(Shape.Box(4.1f, 0.22f, 6.3f, 0.04f).Move(0, 2.12f, -2.85f).Paint(Wood), Hay());
        for (int post = 0; post < 4; post++)
            truck.Add(Shape.Box(0.12f, 1.45f, 0.2f, 0).Move(2.03f, 2.8f, -5.8f + post * 1.95f).Paint("5B4632").Both());
        for (int board = 0; board < 3; board++)
            truck.Add(Shape.Box(0.1f, 0.3f, 6.2f, 0.02f).Move(1.95f, 2.5f + board * 0.42f, -2.85f).Paint(Wood).Both(),
                Shape.Box(3.9f, 0.3f, 0.1f, 0.02f).Move(0, 2.5f + board * 0.42f, -5.95f).Paint(Wood));
        // Three axles make six joints: Wheel_2 and Wheel_3 at z = -2.6, Wheel_4 and Wheel_5 at
        // -4.8. The rear axles are 2.2 apart, so a radius of 1.1 or more would push their tyres
        // into one another.
        return OnWheels(truck, radius, 1.62f, front, -2.6f, -4.8f);
    }

    /// <summary>A baker's van with a loaf on its roof, which shows from above.</summary>
    private static Model Van(Paint paint)
    {
        const float radius = 0.84f, front = 3.1f, rear = -3;
        // The outline takes in the roof, so the windows lie on a closed body. The side glass is
        // 3.86 wide against 3.8 and shows by 0.03 on either side. The windscreen is a box tilted
        // by 30 degrees to follow the slope from (3.4, 3.0) to (2.55, 4.45).
        var van = Shape.Profile(3.8f, 0.16f, [.. Sill(-4.7f, 4.7f, radius, rear, front), (4.85f, 1.2f), (4.8f, 2.3f), (4.5f, 2.75f), (3.4f, 3.0f),
                (2.55f, 4.45f), (2.1f, 4.6f), (-4.5f, 4.65f), (-4.78f, 4.4f), (-4.8f, 1.1f)]).Paint(paint.Body).Add(
            Shape.Box(3.3f, 1.4f, 0.08f, 0.02f).Turn(-30, 0, 0).Move(0, 3.75f, 3.02f).Paint("454C4E"),
            Shape.Profile(3.86f, 0.02f, (0.9f, 3.05f), (3.1f, 3.05f), (2.4f, 4.25f), (0.9f, 4.25f)).Paint(Glass),
            Shape.Box(3.86f, 0.42f, 9.3f, 0.03f).Move(0, 2.45f, -0.05f).Paint(paint.Trim),
            Shape.Box(3.4f, 0.5f, 9.1f, 0).Move(0, 0.85f, 0).Paint(Black),
            Shape.Box(1.9f, 0.55f, 0.1f, 0.03f).Move(0, 1.75f, 4.84f).Paint(Dark),
            Shape.Box(0.04f, 3, 0.04f, 0).Move(0, 2.9f, -4.81f).Paint(Dark),
            Shape.Box(0.05f, 0.08f, 0.3f, 0).Move(1.93f, 2.1f, 1.2f).Paint(Dark).Both(),
            Shape.Box(0.34f, 0.4f, 0.16f, 0.05f).Move(2.1f, 3.3f, 3.0f).Paint(Dark).Both(),
            Ends(3.8f, 4.9f, -4.85f, 1.4f, 1.8f));

        // A loaf on the roof, and a smaller one in a round sign on each side.
        van.Add(Shape.Box(1.7f, 0.2f, 3.6f, 0.05f).Move(0, 4.7f, -1.4f).Paint(Wood), Loaf().Move(0, 5.0f, -1.4f),
            Shape.Lathe(18, (0.85f, 0), (0.85f, 0.05f), (0.78f, 0.08f)).Turn(0, 0, -90).Move(1.9f, 3.55f, -1.9f).Paint(paint.Trim).Both(),
            Loaf().Size(0.36f, 0.42f, 0.38f).Turn(0, 0, -90).Move(1.98f, 3.55f, -1.9f).Both());
        return OnWheels(van, radius, 1.55f, front, rear);
    }

    // ---------- what all have

    /// <summary>The lower edge of a body, from its rear to its front, with an arch over each wheel.</summary>
    private static IEnumerable<(float Z, float Y)> Sill(float rear, float front, float radius, params float[] wheels)
    {
        // The wheels must come in rising z, with room between their arches, or the outline would
        // run back over itself.
        yield return (rear, radius + 0.09f);
        foreach (float wheel in wheels)
            for (int i = 0; i <= 8; i++)
            {
                // The angle falls from half a turn to 0, so the cosine goes from -1 to 1 and the
                // arch is drawn from rear to front.
                var (sine, cosine) = MathF.SinCos(MathF.PI * (1 - i / 8f));
                // Half an ellipse, wider and higher than the tyre. With a radius of 0.86 it
                // reaches 1.05 to either side of the axle and 1.90 up, while the tyre ends at
                // 1.72. The first and last points drop by 0.1 to about 0.80, which gives the arch
                // short upright feet.
                yield return (wheel + radius * 1.22f * cosine, radius * (1.05f + 1.16f * sine) - (i is 0 or 8 ? 0.1f : 0));
            }
        yield return (front, radius);
    }

    /// <summary>
    /// In a place, Bottom and Top are z positions at the two heights, so (1.48, 0.98) leans back by
    /// 0.5 along the windscreen and equal values stand upright.
    /// </summary>
    private static Shape Pillars(float x, float bottom, float top, string paint, params (float Bottom, float Top, float Width)[] places)
    {
        var pillars = new Shape();
        foreach (var place in places)
            pillars.Add(Shape.Stick(new(x, bottom, place.Bottom), new(x, top, place.Top), place.Width, place.Width, 4).Both());
        return pillars.Paint(paint);
    }

    /// <summary>Bumpers and lamps.</summary>
    private static Shape Ends(float width, float front, float rear, float lampX, float lampY) => new Shape().Add(
        Shape.Box(width, 0.42f, 0.4f, 0.06f).Move(0, 0.98f, front + 0.05f).Paint(Dark),
        Shape.Box(width - 0.1f, 0.42f, 0.3f, 0.06f).Move(0, 1, rear - 0.05f).Paint(Dark),
        Shape.Lathe(12, (0.36f, 0), (0.38f, 0.08f), (0.30f, 0.10f)).Turn(90, 0, 0).Move(lampX, lampY, front - 0.12f).Paint(Metal).Both(),
        Shape.Lathe(12, (0.29f, 0), (0.28f, 0.12f), (0.16f, 0.15f)).Turn(90, 0, 0).Move(lampX, lampY, front - 0.12f)
            .Paint("FFE9B8").Glow(3.2f).Both(),
        Shape.Box(0.2f, 0.34f, 0.08f, 0.02f).Move(width / 2 - 0.2f, lampY, rear + 0.02f).Paint("C8281E").Glow(1.2f).Both());

    /// <summary>Puts a body on wheels. The first of its axles steers.</summary>
    private static Model OnWheels(Shape body, float radius, float x, params float[] axles)
    {
        var model = new Model { Stands = true, ShadeReach = 1.4f, Crease = 36 }.Part("Body", body);
        // Even numbers are right wheels and odd ones left, and i / 2 picks the axle. On the truck,
        // i = 3 gives side -1 and the axle at -2.6.
        for (int i = 0; i < axles.Length * 2; i++)
        {
            int side = i % 2 == 0 ? 1 : -1;
            // The tyre is modelled around its own centre and placed by the joint, so it can turn
            // there. A joint as high as the radius lets the tyre touch height 0. Left wheels are
            // turned half round to show their outer side.
            model.Part("Tyre", Wheel(radius, 0.62f).Turn(0, side > 0 ? 0 : 180, 0),
                model.Joint($"Wheel_{i}", null, new(x * side, radius, axles[i / 2])));
        }
        return model;
    }

    /// <summary>A wheel, its outer side towards +x.</summary>
    private static Shape Wheel(float radius, float width)
    {
        float half = width / 2;
        // Points are (distance from the axle, position along it), as the wheel is built around the
        // y axis and laid down at the end.
        var wheel = Shape.Lathe(16, (radius * 0.55f, -half), (radius * 0.9f, -half), (radius, 0.08f - half), (radius, half - 0.08f),
            (radius * 0.9f, half), (radius * 0.6f, half), (radius * 0.56f, half - 0.08f)).Paint("1D1E20")
            .Add(Shape.Lathe(12, (radius * 0.56f, half - 0.16f), (radius * 0.56f, half - 0.08f), (radius * 0.2f, half - 0.04f), (radius * 0.1f, half))
                .Paint("8F9285"));
        // A block is moved out to the rim before it is turned, so the turn carries it round the
        // axle. Half of its 0.07 stands out of the tyre.
        for (int i = 0; i < 14; i++) wheel.Add(Shape.Box(radius * 0.22f, width * 0.96f, 0.07f, 0).Move(0, 0, radius).Turn(0, i * 360f / 14, 0)
            .Paint("232427"));
        // This must come last: it swings the y axis, and with it all that was added, onto +x.
        return wheel.Turn(0, 0, -90);
    }

    // ---------- what they carry

    private static Shape Luggage()
    {
        var rack = Shape.Stick(new Vector3(1.45f, 4.2f, -3.7f), new Vector3(1.45f, 4.2f, 0.7f), 0.05f, 0.05f, 5).Both();
        // The bars end where the rails do: -3.7 + 4 * 1.1 = 0.7.
        for (int i = 0; i < 5; i++)
        {
            float z = -3.7f + i * 1.1f;
            rack.Add(Shape.Stick(new(-1.45f, 4.2f, z), new(1.45f, 4.2f, z), 0.04f, 0.04f, 4),
                Shape.Stick(new(1.45f, 3.9f, z), new(1.45f, 4.2f, z), 0.04f, 0.04f, 4).Both());
        }
        // Painting comes before Add, so the rack turns to metal and the luggage keeps its own
        // colours.
        return rack.Paint(Metal).Add(
            Shape.Box(1.5f, 0.75f, 1.5f, 0.08f).Move(0.6f, 4.62f, -2.7f).Paint("8A6C42"),
            Shape.Box(1.55f, 0.08f, 1.55f, 0).Move(0.6f, 4.75f, -2.7f).Paint("5B4632"),
            Shape.Lathe(10, (0.3f, 0), (0.36f, 0.05f), (0.36f, 2.2f), (0.3f, 2.25f)).Turn(0, 0, 90).Move(1.15f, 4.6f, -1).Paint("B0603A"),
            Shape.Lathe(10, (0.37f, 0), (0.37f, 0.1f)).Turn(0, 0, 90).Move(0.6f, 4.6f, -1).Paint("5B4632"),
            Shape.Lathe(10, (0.37f, 0), (0.37f, 0.1f)).Turn(0, 0, 90).Move(-0.5f, 4.6f, -1).Paint("5B4632"),
            Shape.Box(0.85f, 0.6f, 1.1f, 0.06f).Move(-0.85f, 4.52f, -2.9f).Paint("4F6B6E"));
    }

    private static Shape Hay()
    {
        var hay = new Shape();
        for (int i = 0; i < 7; i++)
        {
            // Two rows of three, and one that somebody threw on top.
            var position = new Vector3(0.2f, 4.2f, -3.3f);
            // These first values are kept only by the seventh bale. Its underside is at 3.5 and
            // the tops below are at 3.65, so it sinks in a little.
            float turn = 24;
            if (i < 6)
            {
                // The division is between integers, so bales go in pairs: i = 5 lands at x = 0.91,
                // z = -4.9 + 2 * 2.05 = -0.8.
                position = new Vector3(i % 2 * 1.82f - 0.91f, 2.95f, -4.9f + i / 2 * 2.05f);
                // A fixed scatter from -3 to 3 degrees, the same in every build: i = 0 gives -3, i
                // = 1 gives 0, i = 2 gives 3.
                turn = (i * 7 % 5 - 2) * 1.5f;
            }
            // The strings are 0.04 larger than the bale in height and length, so they show on its
            // faces. They are added before the turn and move along with it.
            hay.Add(Shape.Box(1.74f, 1.4f, 1.95f, 0.14f).Paint(i % 3 == 0 ? "C9A24C" : "BD9340")
                .Add(Shape.Box(0.08f, 1.44f, 1.99f, 0.1f).Move(0.45f, 0, 0).Both().Paint("9A6B2E")).Turn(0, turn, 0).Move(position));
        }
        return hay;
    }

    private static Shape Loaf()
    {
        var loaf = Shape.Ball(0.85f, 0.6f, 1.9f, 12, 8, 0.15f).Paint("B8742E").Blend("E0A85A", point => 0.9f * point.Y);
        // The outer cuts lie 0.05 lower than the middle one, because the crust falls away towards
        // the ends.
        for (int cut = -1; cut <= 1; cut++)
            loaf.Add(Shape.Box(1.1f, 0.12f, 0.22f, 0.05f).Turn(0, 28, 0).Move(0, 0.56f - 0.05f * MathF.Abs(cut), cut * 0.85f).Paint("E8C78A"));
        return loaf;
    }
}
