namespace Vorrelund;

/// <summary>The skins of vehicles.</summary>
public class GUIEntityCustomizableVehicle : GUIEntityCustomizableItem
{
    protected override Category[] GetCategories()
        => [Category.Of(VehicleType.VT_CAR), Category.Of(VehicleType.VT_TRUCK), Category.Of(VehicleType.VT_VAN)];
}
