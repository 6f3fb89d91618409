namespace Vorrelund;

/// <summary>The kinds of tooltips, each by its name.</summary>
public class TooltipManager
{
    public static TooltipManager Instance => Game.Current.Single<TooltipManager>();

    private readonly Dictionary<string, Tooltip> mTooltips = [];

    /// <summary>Adds a kind of tooltip, before any trigger names it.</summary>
    public void RegisterTooltip<T>() where T : Tooltip, new()
    {
        var tooltip = new T();
        mTooltips.Add(tooltip.GetName(), tooltip);
    }

    public Tooltip? GetTooltip(string name) => mTooltips.GetValueOrDefault(name);
}
