using System.Globalization;
using System.IO.Compression;
using System.Xml.Linq;

namespace Vorrelund.Server;

/// <summary>A place and a yaw in the world.</summary>
internal readonly record struct Placement(Vector3 Position, float Yaw)
{
    public Quaternion Rotation => Quaternion.FromAngles(0, Yaw, 0);
}

/// <summary>The collider of a wall, a trunk, a door leaf or a room. Its numbers are those of the scene: a box has six, a capsule five.</summary>
internal sealed record Solid(Placement Placement, Vector3 Scale, float[] Numbers)
{
    public Collider MakeCollider()
    {
        var center = new Vector3(Numbers.AsSpan(^3));
        return Numbers.Length == 6 ? Collider.Box(new Vector3(Numbers), center) : Collider.Capsule(Numbers[0], Numbers[1], center);
    }
}

/// <summary>Obstacles that break together, or never.</summary>
internal sealed class GroupInfo(ObstacleFlags flags, float health)
{
    public ObstacleFlags Flags => flags;
    public float Health => health;
}

/// <summary>A part of the map that may break. Only door leaves have an open pose.</summary>
internal sealed record ObstacleInfo(uint Id, Solid Solid, GroupInfo? Group, DoorwayInfo? Doorway, Placement Open);
internal sealed record DoorwayInfo(uint Id, Vector2 Position);
internal sealed record LootNode(Vector2 Position, LootNodeKind Kind);

/// <summary>What the servers read of the scene that the clients show: its colliders and markers, without any model.</summary>
internal sealed class MapScene
{
    public NavigationInfo Navigation { get; private set; } = new();
    public List<ObstacleInfo> Obstacles { get; } = [];
    public List<Solid> Rooms { get; } = [];
    public List<LootNode> LootNodes { get; } = [];
    public List<Placement> VehicleNodes { get; } = [];

    public MapScene(string name)
    {
        using var bundle = ZipFile.OpenRead(Path.Combine(AppContext.BaseDirectory, "Data", name.ToLowerInvariant()));
        using var text = bundle.GetEntry(name + ".xml")!.Open();
        Read(XDocument.Load(text).Root!, default, Vector3.One, null, null);
    }

    /// <summary>Reads a node and all below it. Groups and doorways hold for all nodes below their marker.</summary>
    private void Read(XElement node, Placement parent, Vector3 parentScale, GroupInfo? group, DoorwayInfo? doorway)
    {
        var offset = Vector3.Transform(Vector(node, "position") * parentScale, parent.Rotation);
        var placement = new Placement(parent.Position + offset, parent.Yaw + Vector(node, "angles").Y);
        var scale = parentScale * Vector(node, "scale", otherwise: 1);
        var solid = new Solid(placement, scale, Numbers(node, node.Attribute("box") != null ? "box" : "capsule"));
        uint? obstacle = null;
        var open = placement;
        foreach (var marker in node.Elements("component"))
        {
            switch (marker.Attribute("class")!.Value)
            {
                case nameof(NavigationInfoKeeper):
                    Navigation = NavigationInfo.Parse(marker.Attribute(nameof(NavigationInfoKeeper.mGraphText))!.Value);
                    break;
                case nameof(ObstacleMarker): obstacle = (uint)marker.Attribute("id")!; break;
                case nameof(ObstacleGroupMarker) or nameof(BuildingMarker): group = ReadGroup(marker); break;
                case nameof(DoorwayMarker): doorway = new DoorwayInfo((uint)marker.Attribute("id")!, Vector(marker, "position").Ground); break;
                case nameof(DoorMarker):
                    group = ReadGroup(marker);
                    open = new Placement(Vector(marker, nameof(DoorMarker.openPosition)), Vector(marker, nameof(DoorMarker.openRotation)).Y);
                    break;
                case nameof(RoomMarker) or nameof(ShelterMarker): Rooms.Add(solid); break;
                case nameof(VehicleNodeMarker): VehicleNodes.Add(placement); break;
                case nameof(LootNodeMarker): LootNodes.Add(
                    new LootNode(placement.Position.Ground, (LootNodeKind)(int)marker.Attribute("type")!)); break;
            }
        }
        if (obstacle is { } id) Obstacles.Add(new ObstacleInfo(id, solid, group, doorway, open));
        foreach (var child in node.Elements().Where(child => child.HasElements)) Read(child, placement, scale, group, doorway);
    }

    private static GroupInfo ReadGroup(XElement marker)
        => new(Enum.Parse<ObstacleFlags>(marker.Attribute("flags")?.Value ?? "0"), (float)marker.Attribute("health")!);

    private static Vector3 Vector(XElement element, string attribute, float otherwise = 0) => Numbers(element, attribute) switch
    {
        [var x, var y, var z] => new Vector3(x, y, z),
        [var all] => new Vector3(all),
        _ => new Vector3(otherwise),
    };

    private static float[] Numbers(XElement element, string attribute)
        => [.. (element.Attribute(attribute)?.Value.Split(' ') ?? []).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
}
