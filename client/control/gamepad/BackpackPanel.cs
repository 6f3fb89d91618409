namespace Vorrelund;

/// <summary>Opens the bag, and shows its level and how full it is.</summary>
public class BackpackPanel : GamepadPanel
{
    private readonly Unit mUnit;

    public BackpackPanel(LocalController controller) : base("BackpackPanel")
    {
        mUnit = controller.GetUnit()!;
        mWindow.Clicked += _ => controller.ToggleInventory();
        mWindow.Get("Key").Active = controller.HasInventoryKey();
        Refresh();
    }

    public void Refresh()
    {
        ShowLevel([mWindow.Get("Level_0"), mWindow.Get("Level_1"), mWindow.Get("Level_2")], mUnit.GetEquippedBackpack());
        mWindow.Get<Image>("FillAmount").Amount = mUnit.GetInventory().GetStorageFillAmount();
    }
}
