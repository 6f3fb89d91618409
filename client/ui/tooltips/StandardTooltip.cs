namespace Vorrelund;

/// <summary>A title, and below a line some sentences.</summary>
public class StandardTooltip : Tooltip
{
    public const string Name = "StandardTooltip", DataTitle = "Title", DataDescription = "Description", DataMaxWidth = "MaxWidth";
    private const float DefaultMaxWidth = 275;

    public override string GetName() => Name;

    public override bool OnShow(TooltipTrigger trigger)
    {
        if (!TryGetText(trigger, DataTitle, out var titleContent) || !TryGetText(trigger, DataDescription, out var descriptionContent)) return false;
        float limit = trigger.userData.GetValueOrDefault(DataMaxWidth) as float? ?? DefaultMaxWidth;

        var title = GetWindow().Get<Text>("Title");
        var description = GetWindow().Get<Text>("Description");
        (title.Content, description.Content) = (titleContent, descriptionContent);
        var place = description.Node;
        place.Width = Math.Max(Math.Min(description.PreferredWidth, limit), title.PreferredWidth);
        place.Height = description.PreferredHeight;
        GetWindow().Size = new Vector2(place.Width + 2 * Math.Abs(place.X), Math.Abs(place.Y) + place.Height + Math.Abs(title.Node.Y));
        return base.OnShow(trigger);
    }
}
