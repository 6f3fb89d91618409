namespace Vorrelund;

/// <summary>An invitation to the players' group, above its picture.</summary>
public class PellGroupTooltip : Tooltip
{
    public const string Name = "PellGroupTooltip", DataText = "Text";
    private const float Gap = 12;

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (!TryGetText(trigger, DataText, out var content)) return false;
        var text = GetWindow().Get<Text>("Text");
        var image = GetWindow().Get("Image");
        text.Content = content;
        text.Node.Height = text.PreferredHeight;
        GetWindow().Height = Math.Abs(text.Node.Y) + text.Node.Height + Gap + image.Height + Math.Abs(image.Y);
        return base.OnShow(trigger);
    }
}
