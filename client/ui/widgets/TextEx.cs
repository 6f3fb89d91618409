namespace Vorrelund;

/// <summary>Makes parts of its node's text react to a press, such as the names in a chat.</summary>
public class TextEx : Component
{
    private readonly List<BlockLink> mLinks = [];

    private record struct BlockLink(int mStart, int mLength, object mData);

    /// <summary>Raised with the pointer, and with the data of the part of the text that was pressed.</summary>
    public event Action<Pointer, object>? onLinkClick;

    protected override void OnAdded() => Node.Pressed += HandlePressed;

    public void Clear()
    {
        mLinks.Clear();
        Node.Get<Text>().Content = "";
    }

    public void Append(string value, object? link)
    {
        var text = Node.Get<Text>();
        if (link != null) mLinks.Add(new BlockLink(text.Content.Length, value.Length, link));
        text.Content += value;
    }

    private void HandlePressed(Pointer pointer)
    {
        int index = Node.Get<Text>().CharacterAt(pointer.Position);
        foreach (var link in mLinks)
        {
            if (index < link.mStart || index >= link.mStart + link.mLength) continue;
            onLinkClick?.Invoke(pointer, link.mData);
            return;
        }
    }
}
