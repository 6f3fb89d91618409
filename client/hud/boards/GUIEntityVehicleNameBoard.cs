namespace Vorrelund;

/// <summary>The boards over vehicles in which somebody sits: their durability, in the colour of the passenger's side.</summary>
public class GUIEntityVehicleNameBoard : GUIEntityBoards<GUIEntityVehicleNameBoard.Item>
{
    public void Setup(Battle battle)
    {
        foreach (var vehicle in battle.GetVehicles()) HandleVehicleSpawn(vehicle);
    }

    public void HandleVehicleSpawn(Vehicle vehicle) => Put(vehicle.GetID(), new Item(vehicle));
    public void HandleVehicleExpire(Vehicle vehicle) => Remove(vehicle.GetID());
    public void HandleVehiclePassengersChanged(Vehicle vehicle) => GetItem(vehicle.GetID())?.Refresh();

    public class Item : Board
    {
        private const float Offset = 100;

        private readonly Vehicle mVehicle;

        public Item(Vehicle vehicle) : base("VehicleNameBoard")
        {
            mVehicle = vehicle;
            Refresh();
        }

        public void Refresh()
        {
            if (mVehicle.GetPassenger() is { } first) mHealthBar.Color = Utility.GetFactionColor(first);
        }

        public override void Update(float deltaTime)
        {
            float durability = mVehicle.GetDurability();
            float maximum = mVehicle.GetStats().mMaxDurability;
            Trail(durability, maximum, deltaTime);
            mWindow.Active = mVehicle.IsAlive() && mVehicle.GetPassenger() != null;
            if (!mWindow.Active) return;
            Place(mVehicle.GetVisual().GetPosition(), Offset);
            ShowHealth(durability, maximum);
        }
    }
}
