namespace Vorrelund.Server;

/// <summary>All vehicles of a battle.</summary>
internal sealed class Vehicles(ServerBattle battle)
{
    /// <summary>The least number of vehicles, also on a map with few places for them.</summary>
    private const int Fewest = 3;

    private readonly List<ServerVehicle> mAll = [];

    /// <summary>Wrecks that are gone. The new vehicle comes when its parking place is free.</summary>
    private readonly List<ServerVehicle> mMissing = [];
    private readonly Interval mRenewal = new(1);

    public IReadOnlyList<ServerVehicle> All => mAll;
    public ServerVehicle? Find(uint id) => mAll.Find(vehicle => vehicle.Id == id);

    /// <summary>Parks vehicles on some of the map's places for them.</summary>
    public void Scatter()
    {
        Placement[] places = [.. battle.Map.Scene.VehicleNodes];
        battle.Random.Shuffle(places);
        int wanted = Math.Max(Fewest, (int)(places.Length * FightData.Rules.mVehicleNodes));
        foreach (var place in places.TakeWhile(_ => mAll.Count < wanted)) TryAdd(place, PickKind());
        battle.Broadcast(new ServerPacket(NetMessage.MSG_VEHICLES_SPAWN).U32(0).List(mAll, (packet, vehicle) => vehicle.Write(packet)));
    }

    /// <summary>One more appears, unless something or somebody is in the way.</summary>
    public ServerVehicle? Park(Placement place, VehicleData data)
    {
        if (TryAdd(place, data) is not { } vehicle) return null;
        battle.Broadcast(vehicle.Write(new ServerPacket(NetMessage.MSG_VEHICLE_SPAWN)));
        return vehicle;
    }

    private VehicleData PickKind() => battle.Random.Pick([.. VehicleDataManager.Instance.GetDataList().Values]);

    private ServerVehicle? TryAdd(Placement place, VehicleData data)
    {
        var vehicle = new ServerVehicle(battle, data, place);
        if (vehicle.HasRoom) mAll.Add(vehicle);
        else vehicle.Remove();
        return mAll.Contains(vehicle) ? vehicle : null;
    }

    public void Step(float seconds)
    {
        foreach (var vehicle in mAll) vehicle.Step(seconds);
        if (mAll.Find(vehicle => vehicle.IsGone) is { } wreck) TakeAway(wreck);
        if (mRenewal.Passes(seconds)) mMissing.RemoveAll(vehicle => Park(vehicle.Home, vehicle.Data) != null);
        Report();
    }

    private void TakeAway(ServerVehicle wreck)
    {
        mAll.Remove(wreck);
        wreck.Remove();
        battle.Broadcast(new ServerPacket(NetMessage.MSG_VEHICLE_EXPIRE).U32(wreck.Id));
        mMissing.Add(wreck);
    }

    /// <summary>
    /// Tells the clients which vehicles have moved: in every tick, since a driver sees nothing happen until he hears it; and before all that
    /// lets somebody out, since the clients put him beside the vehicle as they know it.
    /// </summary>
    public void Report()
    {
        if (!mAll.Exists(vehicle => vehicle.HasStatus)) return;
        var moved = mAll.FindAll(vehicle => vehicle.HasStatus);
        var packet = new ServerPacket(NetMessage.MSG_VEHICLES_STATUS).U16(moved.Count);
        foreach (var vehicle in moved) vehicle.Report(packet.U32(vehicle.Id));
        battle.Broadcast(packet);
    }
}
