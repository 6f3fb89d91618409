namespace Vorrelund;

/// <summary>How windows and their rows fill the children of a template.</summary>
public static class NodeFilling
{
    public static void SetText(this Node node, string path, string text) => node.Get<Text>(path).Content = text;

    /// <summary>An empty name takes the picture away.</summary>
    public static void SetPicture(this Node node, string path, string sprite, string bundle = AssetBundleNames.GUI)
        => node.Get<Image>(path).Sprite = sprite == "" ? null : Utility.GetAsset<Texture>(bundle, sprite);

    /// <summary>Connects a button, and gives it a click sound.</summary>
    public static Button AddButton(this Node node, string path, Action clicked)
    {
        var button = node.Get<Button>(path);
        button.Clicked += clicked;
        button.Node.Add(new ButtonSoundHandler());
        return button;
    }
}
