namespace Vorrelund.Gallery;

/// <summary>The player drives up and down a road, past a truck in which an enemy sits.</summary>
public class DrivingExhibit : BattleExhibit
{
    protected const uint Car = 1, Truck = 2, Van = 3;
    private const float Speed = 12, Reach = 20, StatusTime = 0.05f;

    protected override uint Fighters => 6;

    protected override void Begin(Battle battle)
    {
        var lane = Roadside.ToWorld(new Vector3(-5, 0, 0));
        float yaw = Roadside.Rotation.Angles.Y;
        Park(Car, lane, yaw);
        Park(Truck, Roadside.Position, yaw);
        Say(new NetPacket(NetMessage.MSG_MOUNT_VEHICLE).Push(FirstUnit).Push(Car).Push((ushort)0));
        Say(new NetPacket(NetMessage.MSG_MOUNT_VEHICLE).Push(FirstUnit + 2).Push(Truck).Push((ushort)0));
        Shoot(Truck, 500);
        Say(new NetPacket(NetMessage.MSG_DRIVE_FORWARD_START).Push(Car));
        Node.Run(Drive(lane, yaw));
    }

    private static IEnumerable<float> Drive(Vector3 middle, float yaw)
    {
        for (double start = Game.Time; ;)
        {
            var (sin, cos) = float.SinCos((float)(Game.Time - start) * Speed / Reach);
            var status = new NetPacket(NetMessage.MSG_VEHICLES_STATUS).Push((ushort)1).Push(Car);
            Say(PushStatus(status, middle - MathHelper.Heading(yaw) * cos * Reach, yaw, sin * Speed));
            yield return StatusTime;
        }
    }

    /// <summary>The nearest place at a roadside on which vehicles are parked.</summary>
    protected Node Roadside => Scene.World.All<VehicleNodeMarker>().MinBy(place => Vector3.Distance(place.Node.Position, At))!.Node;

    /// <summary>Parks a vehicle on each of the map's places for them. Returns how many.</summary>
    public static int ParkEverywhere()
    {
        var places = Scene.World.All<VehicleNodeMarker>();
        for (uint i = 0; i < places.Length; i++) Park(Car + i % 3, places[i].Node.Position, places[i].Node.Rotation.Angles.Y, id: i + 1);
        return places.Length;
    }

    /// <summary>Parks a vehicle. Without an id its kind serves as one.</summary>
    protected static void Park(uint kind, Vector3 position, float yaw, uint? id = null)
        => Say(PushStatus(new NetPacket(NetMessage.MSG_VEHICLE_SPAWN).Push(id ?? kind).Push(kind).Push(false), position, yaw, 0));

    protected static void Shoot(uint vehicle, float damage)
        => Say(new NetPacket(NetMessage.MSG_BULLET_HIT_VEHICLE).Push(FirstUnit).Push(0u).Push(0u).Push(vehicle).Push(damage));

    private static NetPacket PushStatus(NetPacket packet, Vector3 position, float yaw, float speed)
    {
        var rotation = Quaternion.FromAngles(0, yaw, 0);
        return packet.Push(position.X).Push(0f).Push(position.Z).Push(rotation.W).Push(rotation.X).Push(rotation.Y).Push(rotation.Z).Push(speed);
    }
}

/// <summary>Friends wait in their vehicles, behind houses and a tree.</summary>
public class HiddenVehiclesExhibit : DrivingExhibit
{
    protected override BattleMode Mode => BattleMode.BM_SURVIVAL_SQUAD;

    protected override void Begin(Battle battle)
    {
        Park(Car, new Vector3(7, 0, -20), 20);
        Park(Truck, new Vector3(25, 0, 5), 45);
        Park(Van, new Vector3(8, 0, 22), 45);
        for (uint kind = Car; kind <= Van; kind++) Say(new NetPacket(NetMessage.MSG_MOUNT_VEHICLE).Push(FirstUnit + kind).Push(kind).Push((ushort)0));
    }
}

/// <summary>A van bursts and burns, while the player stands at the door of a car.</summary>
public class WreckExhibit : DrivingExhibit
{
    protected override void Begin(Battle battle)
    {
        Park(Car, Roadside.Position, Roadside.Rotation.Angles.Y);
        Park(Van, Roadside.ToWorld(new Vector3(-5, 0, 13)), Roadside.Rotation.Angles.Y + 30);
        battle.GetLocalUnit()!.SetPosition(Roadside.ToWorld(new Vector3(-3, 0, 0)), true);
        Shoot(Van, 5000);
        Say(new NetPacket(NetMessage.MSG_VEHICLE_EXPLODE).Push(Van));
    }
}
