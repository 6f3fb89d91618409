namespace Vorrelund;

/// How windows and their rows fill the children of a template.
public static class NodeFilling
{
    public static void SetText(this Node node, string path, string text) => node.Get<Text>(path).Content = text;

    /// An empty name takes the picture away.
    public static void SetPicture(this Node node, string path, string sprite, string bundle = AssetBundleNames.GUI)
        => node.Get<Image>(path).Sprite = sprite == "" ? null : Utility.GetAsset<Texture>(bundle, sprite);

    /// Connects a button, and gives it a click sound.
    public static Button AddButton(this Node node, string path, Action clicked)
    {
        var button = node.Get<Button>(path);
        button.Clicked += clicked;
        button.Node.Add(new ButtonSoundHandler());
        return button;
    }
}
