namespace Vorrelund;

/// A kind of tooltip: one panel that all its triggers share, made when it is first needed. Its template has the kind's name.
public abstract class Tooltip
{
    private TooltipTrigger? mTrigger;
    private Node? mWindow;

    /// What triggers call it by.
    public abstract string GetName();
    public Node? GetTooltip() => mWindow;

    /// The trigger for which the tooltip is shown at the moment.
    public TooltipTrigger? GetTrigger() => mTrigger;

    /// Fills the panel and sizes it. False if the trigger does not carry what it takes: then nothing is shown.
    public virtual bool OnShow(TooltipTrigger trigger)
    {
        mTrigger = trigger;
        return true;
    }

    /// True lets the panel disappear.
    public virtual bool OnHide(TooltipTrigger trigger)
    {
        mTrigger = null;
        return true;
    }

    /// In every frame in which it is shown.
    public virtual void Update(float deltaTime) { }

    protected Node GetWindow()
    {
        if (mWindow is { Destroyed: false }) return mWindow;
        mWindow = Utility.OpenWindow(GetName());
        mWindow.Active = false;
        return mWindow;
    }

    protected static bool TryGetText(TooltipTrigger trigger, string key, out string text)
    {
        text = trigger.userData.GetValueOrDefault(key) as string ?? "";
        return text != "";
    }
}
