/*
 * Holds a string and the settings for its look as plain properties; TextField passes what is typed
 * through Escape before it sets Content.
 */
using System.Numerics;

namespace Vorrelund.Engine;

public sealed class Text : Drawable
{
    public string Content { get; set; } = "";
    public Align Align { get; set; }
    public bool Shadow { get; set; }

    // What templates set.
    internal float Font { get; set; } = 20;
    internal int Weight { get; set; } = 400;
    internal float Line { get; set; } = 1.35f;
    internal float Spacing { get; set; }
    internal bool Capitals { get; set; }
    internal bool EvenDigits { get; set; }
    internal bool Wrap { get; set; }
    internal bool Loose { get; set; }
    internal float Outline { get; set; }
    internal Color Effect { get; set; } = new(0, 0, 0, 176);

    /// <summary>
    /// Stores the text unescaped: a player's "a&lt;b" must go through Escape first, which makes it
    /// "a&lt;&lt;b".
    /// </summary>
    internal void Write(string text) => Content = text;

    internal override Component Copy() => Same<Text>();

    /// For all that players wrote.
    public static string Escape(string text) => text.Replace("<", "<<");

    /// On one line.
    public float PreferredWidth => 0;

    /// At the node's present width.
    public float PreferredHeight => 0;

    /// Index into Content, or -1.
    public int CharacterAt(Vector2 screenPoint) => -1;
}

/// <summary>
/// TopLeft is 0, so a new Text starts with it. Values run row by row: Center is 4, in row 4 / 3 = 1
/// and column 4 % 3 = 1.
/// </summary>
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
