namespace Vorrelund;

/// <summary>A part of the gamepad with a template of its own.</summary>
public abstract class GamepadPanel(string template)
{
    protected readonly Node mWindow = Utility.OpenWindow(template);

    public bool IsActive() => mWindow.Active;
    public virtual void SetActive(bool active) => mWindow.Active = active;
    public virtual void Destroy() => mWindow.Destroy();

    protected static Texture GetSprite(string name) => Utility.GetAsset<Texture>(AssetBundleNames.GUI, name);

    /// <summary>One pip for the lowest quality and one more for each above it; none without equipment.</summary>
    public static void ShowLevel(IEnumerable<Node> pips, ItemEquipment? equipment)
    {
        foreach (var (index, pip) in pips.Index()) pip.Active = index <= equipment?.GetData().mQuality;
    }
}
