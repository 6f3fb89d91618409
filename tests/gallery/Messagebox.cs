/*
 * Opens a message box, with two buttons or one. Vorrelund.Messagebox is written in full because
 * the class of that name here would be found first.
 */
namespace Vorrelund.Gallery;

public class Messagebox : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => MessageboxManager.Instance.Show(Utility.GetText(10111), Vorrelund.Messagebox.Buttons.OKCancel);
}

/// A long message that only needs to be read.
public class MessageboxLong : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() => MessageboxManager.Instance.Show(Utility.GetText(900001, "gui, icon, sound"), Vorrelund.Messagebox.Buttons.OK);
}
