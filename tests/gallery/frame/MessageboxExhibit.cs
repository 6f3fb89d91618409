/*
 * Pops a message box straight from Open, with no lobby loaded first: one offers OK and Cancel, the
 * other fills an argument into its text and offers OK alone.
 */
namespace Vorrelund.Gallery;

public class MessageboxExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => MessageboxManager.Instance.Show(Utility.GetText(10111), Messagebox.Buttons.OKCancel);
}

/// <summary>A long message that only needs to be read.</summary>
public class MessageboxLongExhibit : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => MessageboxManager.Instance.Show(Utility.GetText(900001, "gui, icon, sound"), Messagebox.Buttons.OK);
}
