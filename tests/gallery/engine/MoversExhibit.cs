/*
 * Builds a village of blocks with colliders and sends a crowd of physics bodies running through
 * it. Open places houses first, then crates and fences, then people, and this order matters:
 * PlaceFreely and AddWalker ask the physics which walls are already there. Block makes each wall,
 * crate and fence. Update then steers each walker by its Yaw and its remaining time Left, and lets
 * the physics do the moving.
 */
namespace Vorrelund.Gallery;

/// <summary>160 people find their way through a village of 1,500 walls, crates and fences, seen from above.</summary>
public class MoversExhibit : Exhibit
{
    /// <summary>
    /// Layers are single bits, so that they can be joined with | in a mask. The ground is on layer
    /// 1 and is therefore not found when walls are searched for.
    /// </summary>
    private const uint Wall = 2, Person = 4;
    private const int People = 160, Houses = 70, Crates = 700, Fences = 170, Rows = 9;
    private const float HalfMap = 260, HouseDistance = 54, HalfView = 46, Speed = 9, Radius = 0.8f, Height = 3.6f;

    private static readonly Vector3 sPlaster = new(0.42f, 0.33f, 0.22f), sWood = new(0.3f, 0.16f, 0.07f), sStone = new(0.22f, 0.22f, 0.2f);

    /// <summary>
    /// A fixed seed makes the same village each time. All places and sizes come from this one row
    /// of numbers, so an extra draw changes what follows.
    /// </summary>
    private readonly Random mRandom = new(4);
    private readonly Dictionary<Vector3, MeshData> mBlocks = [];
    private readonly List<Walker> mWalkers = [];

    private sealed class Walker(Body body, Animator animator)
    {
        public readonly Body Body = body;
        public readonly Animator Animator = animator;
        /// <summary>
        /// Yaw is the wanted direction in degrees, Left the seconds until the next turn.
        /// </summary>
        public float Yaw, Left;
        public bool Runs;
    }

    public override void Open()
    {
        Physics.Blocks(Person, Wall | Person);
        Scene.World.Add(new Sky());
        new Node("Sun", Scene.World) { Rotation = Quaternion.Towards(new Vector3(0.62f, -0.6f, -0.51f)) }
            .Add(new Light { Color = new Color(255, 218, 170), Brightness = 2.35f, Shadow = 1 });
        // Looks down at 60 degrees from a height of 330, so it meets the ground about 381 units
        // away, near the middle and well between Near and Far.
        new Node("Camera", Scene.World) { Position = new Vector3(0, 330, -190), Rotation = Quaternion.FromAngles(60, 0, 0) }
            .Add(new Camera { FieldOfView = 12, Near = 200, Far = 600 });
        Block(new Vector3(0, -0.5f, 0), new Vector3(2 * HalfMap, 1, 2 * HalfMap), 0, new Vector3(0.09f, 0.12f, 0.045f), layer: 1);

        for (int i = 0; i < Houses; i++)
        {
            // Whole-number division centres the grid: house 69 is at column 2, row 3, so around
            // (108, 162). Shifted by up to 7 each, neighbours stay at least 40 apart along one
            // axis, more than two houses of 28 by 18 need at any angle.
            var position = new Vector3(i % Rows - Rows / 2, 0, i / Rows - Rows / 2) * HouseDistance + new Vector3(Between(-7, 7), 0, Between(-7, 7));
            BuildHouse(position, 90 * mRandom.Next(4) + Between(-12, 12));
        }
        for (int i = 0; i < Crates; i++)
        {
            var size = new Vector3(Between(1.5f, 4), Between(1.2f, 3.5f), Between(1.5f, 4));
            PlaceFreely(size, sWood);
        }
        for (int i = 0; i < Fences; i++) PlaceFreely(new Vector3(Between(8, 20), 2, 0.3f), sStone);

        var scout = new Bundle("Data/login").Get<Node>("Scout");
        for (int i = 0; i < People; i++) AddWalker(scout);
    }

    /// <summary>Places a block where nothing stands from one end of it to the other.</summary>
    private void PlaceFreely(Vector3 size, Vector3 color)
    {
        Vector3 position, end;
        float yaw;
        // Tries new places until one is free, with no limit, so a fuller map means more tries.
        do
        {
            position = Anywhere() + new Vector3(0, size.Y / 2, 0);
            yaw = Between(0, 360);
            // A vector along the block, as long as the block itself. The cast starts that far
            // before the middle and runs twice as far: for a fence of 10, it covers 10 units to
            // both sides, though the fence reaches only 5.
            end = Vector3.Transform(new Vector3(size.X, 0, 0), Quaternion.FromAngles(0, yaw, 0));
        }
        while (Physics.At(position, Wall).Length + Physics.Cast(position - end, end, 2 * size.X, Wall).Length > 0);
        Block(position, size, yaw, color);
    }

    private Vector3 Anywhere() => new(Between(-HalfMap, HalfMap), 0, Between(-HalfMap, HalfMap));
    private float Between(float least, float most) => mRandom.Between(least, most);

    /// <summary>Nine pieces of wall around two rooms, open to the sky, with three doors.</summary>
    private void BuildHouse(Vector3 position, float yaw)
    {
        // Each entry is x, z and the size along both. The gaps between pieces are the doors: the
        // right wall leaves out z -2 to 2, the back wall x -4 to 1, and the inner wall z -2 to 2.
        foreach (var (x, z, sizeX, sizeZ) in new[]
        {
            (-7f, 9f, 14f, 0.6f), (7, 9, 14, 0.6f), (-14, 0, 0.6f, 18), (14, -5.5f, 0.6f, 7), (14, 5.5f, 0.6f, 7),
            (-9, -9, 10, 0.6f), (7.5f, -9, 13, 0.6f), (0, -5.5f, 0.6f, 7), (0, 5.5f, 0.6f, 7),
        })
            Block(position + Vector3.Transform(new Vector3(x, 2, z), Quaternion.FromAngles(0, yaw, 0)), new Vector3(sizeX, 4, sizeZ), yaw, sPlaster);
    }

    /// <summary>One mesh for each colour: the node's scale makes it as large as its collider.</summary>
    private void Block(Vector3 center, Vector3 size, float yaw, Vector3 color, uint layer = Wall)
    {
        if (!mBlocks.TryGetValue(color, out var data))
        {
            data = Shapes.Block(Vector3.One, color);
            mBlocks[color] = data;
        }
        var node = new Node("Block", Scene.World) { Position = center, Rotation = Quaternion.FromAngles(0, yaw, 0), Scale = size, Layer = layer };
        node.Add(new Mesh { Data = data, Material = "Solid" });
        node.Add(Collider.Box(Vector3.One));
    }

    private void AddWalker(Node model)
    {
        Vector3 position;
        // Asks one unit above the ground for walls, and tries again while the place is taken. The
        // area is the one Update treats as the picture.
        do position = new Vector3(Between(-HalfView, HalfView), 0, Between(-HalfView, HalfView) * 0.7f);
        while (Physics.At(position + Vector3.UnitY, Wall).Length > 0);

        var node = new Node("Person", Scene.World) { Position = position, Layer = Person };
        node.Add(Collider.Capsule(Radius, Height, new Vector3(0, Height / 2, 0)));
        var body = node.Add(new Body { Upright = true });
        mWalkers.Add(new Walker(body, model.Copy(node).Get<Animator>()) { Yaw = Between(0, 360), Left = Between(0, 3) });
    }

    protected override void Update(float dt)
    {
        foreach (var walker in mWalkers)
        {
            // Whoever gets nowhere, comes to the edge of the picture or has gone far enough turns.
            var (node, body) = (walker.Body.Node, walker.Body);
            // Slower than 3.6 counts as stuck. Runs keeps this from applying in the first frame,
            // before a walker has been given any speed.
            bool stuck = walker.Runs && body.Velocity.Length() < Speed * 0.4f;
            bool outside = MathF.Abs(node.Position.X) > HalfView || MathF.Abs(node.Position.Z) > HalfView * 0.7f;
            // Time runs six times as fast for the stuck: 3 seconds are used up in half a second,
            // so a short bump does not turn anyone at once.
            walker.Left -= stuck ? dt * 6 : dt;
            // Points back to the middle: at (50, 0, 0) the angle is -90 degrees, towards negative
            // X.
            if (outside) walker.Yaw = MathF.Atan2(-node.Position.X, -node.Position.Z) * 180 / MathF.PI;
            else if (walker.Left < 0)
            {
                walker.Yaw += Between(60, 300);
                walker.Left = Between(1, 5);
            }

            var rotation = Quaternion.FromAngles(0, walker.Yaw, 0);
            // The exponent makes the turning independent of the frame rate: at 60 frames a second,
            // about 18 percent of the rest is turned in each. The velocity below takes the new
            // direction at once.
            node.Rotation = Quaternion.Slerp(node.Rotation, rotation, 1 - MathF.Exp(-12 * dt));
            body.Velocity = Vector3.Transform(new Vector3(0, 0, Speed), rotation);
            if (walker.Runs) continue;
            walker.Runs = true;
            walker.Animator.Play("Run");
        }
    }
}
