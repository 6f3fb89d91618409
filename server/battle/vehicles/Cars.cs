namespace Vorrelund.Server;

/// All vehicles of a battle.
internal sealed class Cars(Battle battle)
{
    /// The least number of vehicles, also on a map with few places for them.
    private const int Fewest = 3;

    private readonly List<Car> mAll = [];

    /// Wrecks that are gone. The new vehicle comes when its parking place is free.
    private readonly List<Car> mMissing = [];
    private readonly Interval mRenewal = new(1);

    public IReadOnlyList<Car> All => mAll;
    public Car? Find(uint id) => mAll.Find(car => car.Id == id);

    /// Parks cars on some of the map's places for them.
    public void Scatter()
    {
        Pose[] places = [.. battle.Map.Scene.VehicleNodes];
        battle.Random.Shuffle(places);
        int wanted = Math.Max(Fewest, (int)(places.Length * FightData.Rules.mVehicleNodes));
        foreach (var place in places.TakeWhile(_ => mAll.Count < wanted)) TryAdd(place, PickKind());
        battle.Tell(new Frame(NetMessage.MSG_VEHICLES_SPAWN).U32(0).List(mAll, (frame, car) => car.Write(frame)));
    }

    /// One more appears, unless something or somebody is in the way.
    public Car? Park(Pose place, VehicleData data)
    {
        if (TryAdd(place, data) is not { } car) return null;
        battle.Tell(car.Write(new Frame(NetMessage.MSG_VEHICLE_SPAWN)));
        return car;
    }

    private VehicleData PickKind() => battle.Random.Pick([.. VehicleDataManager.Instance.GetDataList().Values]);

    private Car? TryAdd(Pose place, VehicleData data)
    {
        var car = new Car(battle, data, place);
        if (car.HasRoom) mAll.Add(car);
        else car.Remove();
        return mAll.Contains(car) ? car : null;
    }

    public void Step(float seconds)
    {
        foreach (var car in mAll) car.Step(seconds);
        if (mAll.Find(car => car.IsGone) is { } wreck) TakeAway(wreck);
        if (mRenewal.Passes(seconds)) mMissing.RemoveAll(car => Park(car.Home, car.Data) != null);
        Report();
    }

    private void TakeAway(Car wreck)
    {
        mAll.Remove(wreck);
        wreck.Remove();
        battle.Tell(new Frame(NetMessage.MSG_VEHICLE_EXPIRE).U32(wreck.Id));
        mMissing.Add(wreck);
    }

    /// Tells the games which vehicles have moved: in every tick, since a driver sees nothing happen until he hears it; and before all that
    /// lets somebody out, since the games put him beside the vehicle as they know it.
    public void Report()
    {
        if (!mAll.Exists(car => car.HasNews)) return;
        var moved = mAll.FindAll(car => car.HasNews);
        var news = new Frame(NetMessage.MSG_VEHICLES_STATUS).U16(moved.Count);
        foreach (var car in moved) car.Report(news.U32(car.Id));
        battle.Tell(news);
    }
}
