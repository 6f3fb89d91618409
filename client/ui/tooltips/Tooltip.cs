namespace Vorrelund;

/// <summary>A kind of tooltip: one panel that all its triggers share, made when it is first needed. Its template has the kind's name.</summary>
public abstract class Tooltip
{
    private TooltipTrigger? mTrigger;
    private Node? mWindow;

    /// <summary>The name by which triggers choose this kind.</summary>
    public abstract string GetName();
    public Node? GetTooltip() => mWindow;

    /// <summary>The trigger for which the tooltip is shown at the moment.</summary>
    public TooltipTrigger? GetTrigger() => mTrigger;

    /// <summary>Fills the panel and sizes it. False if the trigger lacks the data for it; then nothing is shown.</summary>
    public virtual bool OnShow(TooltipTrigger trigger)
    {
        mTrigger = trigger;
        return true;
    }

    /// <summary>Called when the pointer leaves. True hides the panel.</summary>
    public virtual bool OnHide(TooltipTrigger trigger)
    {
        mTrigger = null;
        return true;
    }

    /// <summary>Called in every frame in which the tooltip is shown.</summary>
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
