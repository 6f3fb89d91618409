namespace Vorrelund.Server;

/// <summary>The map of one battle: its colliders without models, with doors that open and things that break.</summary>
internal sealed class Field
{
    /// <summary>Lines of sight are drawn where bullets fly.</summary>
    private const float EyeHeight = 2.5f;

    /// <summary>What stops bullets and sight. All that only stops walkers lies on CL_BLOCK.</summary>
    private const uint Walls = CollideLayer.CL_OBSTACLE, Solids = Walls | CollideLayer.CL_VEHICLE;

    private readonly BattleMap mMap;
    private readonly Dictionary<uint, ServerDoorway> mDoorways = [];
    private readonly List<ServerObstacle> mBreakables = [];

    public Field(ServerBattle battle)
    {
        mMap = battle.Map;
        CollideLayer.Establish();
        CollideLayer.AddGround(mMap.OnGround(default).Y);

        foreach (var room in mMap.Scene.Rooms) Build(room, CollideLayer.CL_SHELTER).Owner = room;
        var groups = new Dictionary<GroupInfo, Breakable>();
        foreach (var info in mMap.Scene.Obstacles)
        {
            var flags = info.Group?.Flags ?? ObstacleFlags.OF_NONE;
            var collider = Build(info.Solid, flags.HasFlag(ObstacleFlags.OF_BULLET_THROUGH) ? CollideLayer.CL_BLOCK : Walls);
            if (!flags.HasFlag(ObstacleFlags.OF_DESTROYABLE)) continue;
            if (!groups.TryGetValue(info.Group!, out var group))
            {
                group = new Breakable(info.Group!.Health);
                groups[info.Group!] = group;
            }
            if (info.Doorway is { } frame) mDoorways.TryAdd(frame.Id, new ServerDoorway(battle, frame));
            var obstacle = new ServerObstacle(battle, info, collider, group, info.Doorway == null ? null : mDoorways[info.Doorway.Id]);
            group.Colliders.Add(collider);
            obstacle.Doorway?.Leaves.Add(obstacle);
            collider.Owner = obstacle;
            mBreakables.Add(obstacle);
        }
    }

    private static Collider Build(Solid solid, uint layer)
        => new Node(
            "Solid", Scene.World) { Position = solid.Placement.Position, Rotation = solid.Placement.Rotation, Scale = solid.Scale, Layer = layer }
            .Add(solid.MakeCollider());

    public IReadOnlyDictionary<uint, ServerDoorway> Doorways => mDoorways;
    public IReadOnlyList<ServerObstacle> Breakables => mBreakables;

    // ---------- questions

    /// <summary>The first thing that a bullet would hit.</summary>
    public Hit? Cast(Vector2 from, Vector2 direction, float length) => First(from, direction, length, Solids);

    /// <summary>Whether one can see from here to there. A thing does not hide itself.</summary>
    public bool IsFree(Vector2 from, Vector2 to, object? thing = null)
        => First(from, to - from, from.To(to), Walls) is not { } hit || thing != null && hit.Collider.Owner == thing;

    private Hit? First(Vector2 from, Vector2 direction, float length, uint layers)
        => Physics.Cast(from.At(mMap.Data.mHeight + EyeHeight), direction.At(0), length, layers) is [var hit, ..] ? hit : null;

    /// <summary>The room at a place; null in the open.</summary>
    public Solid? GetRoom(Vector2 position)
        => Physics.At(position.At(mMap.Data.mHeight + 0.1f), CollideLayer.CL_SHELTER) is [{ Owner: Solid room }, ..] ? room : null;

    /// <summary>A random place where one can stand, and not only walk by the mesh: that leads through trunks and rocks.</summary>
    public Vector2? FindPosition(Vector2 middle, float distance, Random random)
    {
        for (int tries = 0; tries < 10; tries++)
        {
            if (mMap.FindPosition(middle, distance, random) is not { } position) break;
            if (Physics.At(position.At(mMap.Data.mHeight + 1), Solids | CollideLayer.CL_BLOCK).IsEmpty) return position;
        }
        return null;
    }
}
