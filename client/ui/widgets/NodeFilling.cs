namespace Vorrelund;

/// How windows and their rows fill the children of a template.
public static class NodeFilling
{
    /// In canvas units. A pointer that moves farther between press and release wants to scroll.
    private const float TapDistanceSquared = 20;

    public static void SetText(this Node node, string path, string text) => node.Get<Text>(path).Content = text;

    /// An empty name takes the picture away.
    public static void SetPicture(this Node node, string path, string sprite, string bundle = AssetBundleNames.GUI)
        => node.Get<Image>(path).Picture = sprite == "" ? null : Utility.GetAsset<Picture>(bundle, sprite);

    /// With a click sound.
    public static Button AddButton(this Node node, string path, Action clicked)
    {
        var button = node.Get<Button>(path);
        button.Clicked += clicked;
        button.Node.Add(new ButtonSoundHandler());
        return button;
    }

    /// For a row of a list that can be dragged.
    public static void ListenToTaps(this Node row, Action tapped)
    {
        Vector2 pressed = default;
        row.Pressed += pointer => pressed = pointer.Position;
        row.Clicked += pointer =>
        {
            if (Vector2.DistanceSquared(pressed, pointer.Position) < TapDistanceSquared) tapped();
        };
    }
}
