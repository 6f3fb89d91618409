namespace Vorrelund;

/// <summary>
/// Buttons of which one is chosen. Each has the child "Chosen" and, if it can have news, "Badge", as the theme's Tab has.
/// A click only tells `clicked`; the window answers with Choose, so it may also refuse.
/// </summary>
public class Tabs<T>(Action<T> clicked) where T : notnull
{
    private readonly Dictionary<T, Node> mTabs = [];
    private bool mHasChosen;

    /// <summary>The default until one is chosen.</summary>
    public T? Current { get; private set; }

    public void Add(T tab, Node button)
    {
        mTabs[tab] = button;
        button.AddButton("", () => clicked(tab));
        button.Get("Chosen").Active = IsCurrent(tab);
    }

    public bool IsCurrent(T tab) => mHasChosen && tab.Equals(Current);

    /// <summary>False if it is the current one already.</summary>
    public bool Choose(T tab)
    {
        if (IsCurrent(tab)) return false;
        (Current, mHasChosen) = (tab, true);
        foreach (var (each, button) in mTabs) button.Get("Chosen").Active = IsCurrent(each);
        return true;
    }

    public void SetBadge(T tab, bool hasNews) => mTabs.GetValueOrDefault(tab)?.Get("Badge").Active = hasNews;
}
