using System.Numerics;

namespace Vorrelund.Engine;

public sealed class Text : Drawable
{
    public string Content { get; set; } = "";
    public Align Align { get; set; }
    public bool Shadow { get; set; }

    /// For all that players wrote.
    public static string Escape(string text) => text.Replace("<", "<<");

    /// On one line.
    public float PreferredWidth => 0;

    /// At the node's present width.
    public float PreferredHeight => 0;

    /// Index into Content, or -1.
    public int CharacterAt(Vector2 screenPoint) => -1;
}

public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
