namespace Vorrelund;

/// <summary>Collision layers, for raycasts and movement.</summary>
public static class CollideLayer
{
    public const uint CL_BLOCK = 1 << 1;
    public const uint CL_TERRAIN = 1 << 2;
    public const uint CL_OBSTACLE = 1 << 3;
    public const uint CL_UNIT = 1 << 4;
    public const uint CL_THROWABLE = 1 << 5;
    public const uint CL_LOOT = 1 << 6;
    public const uint CL_SHELTER = 1 << 7;
    public const uint CL_VEHICLE = 1 << 8;
    public const uint CL_DOODAD = 1 << 9;
    public const uint CL_CREATURE = 1 << 10;

    /// <summary>Puts a node and all below it on a layer.</summary>
    public static void Move(Node node, uint layer)
    {
        node.Layer = layer;
        foreach (var child in node.Children) Move(child, layer);
    }

    /// <summary>Adds a flat ground that is wider than any map.</summary>
    public static void AddGround(float height)
        => new Node("Terrain_Collider", Scene.World) { Position = new Vector3(0, height, 0), Layer = CL_TERRAIN }
            .Add(Collider.Box(new Vector3(10000, 1, 10000), new Vector3(0, -0.5f, 0)));

    /// <summary>Which layers collide in a battle.</summary>
    public static void Establish()
    {
        const uint Standing = CL_BLOCK | CL_OBSTACLE;
        Physics.Blocks(CL_UNIT | CL_CREATURE, Standing | CL_VEHICLE | CL_UNIT | CL_CREATURE);
        Physics.Blocks(CL_THROWABLE | CL_DOODAD, Standing | CL_TERRAIN);
    }
}
