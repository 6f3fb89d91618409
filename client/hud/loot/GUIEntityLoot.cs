namespace Vorrelund;

/// <summary>Names over all that lies on the ground; pressing one picks it up. No battle opens it: the loot list does that work.</summary>
public class GUIEntityLoot : GUIEntity
{
    private const float Margin = 5;

    private static readonly Vector2 sOffset = new(0, 20);

    private readonly Dictionary<Loot, Node> mItems = [];

    public void Setup(Battle battle)
    {
        foreach (var loot in battle.GetLoots()) HandleAddLoot(loot);
    }

    public void HandleAddLoot(Loot loot)
    {
        HandleRemoveLoot(loot);
        var label = mItems[loot] = Utility.OpenWindow("Loot", GUISystem.LayerBackground);
        label.Active = false;
        var panel = label.Get("Panel");
        var name = label.Get<Text>("Panel/Name");
        name.Content = loot.GetName();
        panel.Size = new Vector2(name.PreferredWidth, name.PreferredHeight) + new Vector2(2 * Margin);
        panel.Pressed += _ => Utility.GetLocalController()?.Loot(loot);
    }

    public void HandleRemoveLoot(Loot loot)
    {
        if (mItems.Remove(loot, out var label)) label.Destroy();
    }

    public override void Update(float deltaTime)
    {
        foreach (var (loot, label) in mItems)
        {
            var point = Scene.Camera.ToScreen(loot.GetPosition());
            label.Active = point.X > 0 && point.Y > 0 && point.X < Scene.Canvas.Width && point.Y < Scene.Canvas.Height;
            if (label.Active) label.ScreenPosition = point + sOffset;
        }
    }

    public override void Destroy()
    {
        foreach (var label in mItems.Values) label.Destroy();
        mItems.Clear();
    }
}
