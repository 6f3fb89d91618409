namespace Vorrelund;

/// <summary>A short text without a title.</summary>
public class TextTooltip : Tooltip
{
    public const string Name = "TextTooltip", DataText = "Text";
    private const float MaxWidth = 240;

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (!TryGetText(trigger, DataText, out var content)) return false;
        var text = GetWindow().Get<Text>("Text");
        text.Content = content;
        text.Node.Width = Math.Min(text.PreferredWidth, MaxWidth);
        text.Node.Height = text.PreferredHeight;
        GetWindow().Size = text.Node.Size + 2 * Vector2.Abs(text.Node.Offset);
        return base.OnShow(trigger);
    }
}
