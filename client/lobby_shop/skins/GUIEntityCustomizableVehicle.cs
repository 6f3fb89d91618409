namespace Vorrelund;

/// The skins of vehicles.
public class GUIEntityCustomizableVehicle : GUIEntityCustomizableItem
{
    protected override Category[] GetCategories()
        => [Category.Of(VehicleType.VT_CAR), Category.Of(VehicleType.VT_TRUCK), Category.Of(VehicleType.VT_VAN)];
}
