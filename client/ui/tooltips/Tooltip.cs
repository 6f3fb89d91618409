namespace Vorrelund;

/// A kind of tooltip: one panel that all its triggers share, made when it is first needed. Its template has the kind's name.
public abstract class Tooltip
{
    private TooltipTrigger? mTrigger;
    private Node? mWindow;

    /// The name by which triggers choose this kind.
    public abstract string GetName();
    public Node? GetTooltip() => mWindow;

    /// The trigger for which the tooltip is shown at the moment.
    public TooltipTrigger? GetTrigger() => mTrigger;

    /// Fills the panel and sizes it. False if the trigger lacks the data for it; then nothing is shown.
    public virtual bool OnShow(TooltipTrigger trigger)
    {
        mTrigger = trigger;
        return true;
    }

    /// Called when the pointer leaves. True hides the panel.
    public virtual bool OnHide(TooltipTrigger trigger)
    {
        mTrigger = null;
        return true;
    }

    /// Called in every frame in which the tooltip is shown.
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
