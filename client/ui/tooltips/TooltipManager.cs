namespace Vorrelund;

/// The kinds of tooltips, each by its name.
public class TooltipManager
{
    public static TooltipManager Instance => Game.Current.Single<TooltipManager>();

    private readonly Dictionary<string, Tooltip> mTooltips = [];

    /// Adds a kind of tooltip, before any trigger names it.
    public void RegisterTooltip<T>() where T : Tooltip, new()
    {
        var tooltip = new T();
        mTooltips.Add(tooltip.GetName(), tooltip);
    }

    public Tooltip? GetTooltip(string name) => mTooltips.GetValueOrDefault(name);
}
