namespace Vorrelund;

/// Login, hall or battle: the game is always in one of them. Each loads what it needs step by step, polled once a frame.
public abstract class Stage
{
    public virtual void Enter() { }
    public virtual void Leave() { }
    public virtual void Update(float deltaTime) { }
    public virtual void LateUpdate(float deltaTime) { }
    public virtual void FixedUpdate(float deltaTime) { }

    /// Between battles the Escape key leaves the game, after a question. One question is enough, however often it is pressed.
    protected static void AskToQuitOnEscape()
    {
        if (!Input.WentDown(Key.Escape) || MessageboxManager.Instance.IsAsking()) return;
        MessageboxManager.Instance.Show(Utility.GetText(10111), Messagebox.Buttons.OKCancel).HandleResult += (result, _) =>
        {
            if (result == Messagebox.Result.OK) Application.Instance.Quit();
        };
    }
}
