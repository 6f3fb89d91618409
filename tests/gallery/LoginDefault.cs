/*
 * Leaves the login window, which Showing awaits, as it stands.
 */
namespace Vorrelund.Gallery;

public class LoginDefault : Exhibit
{
    public override bool InTheGame => true;
    public override void Open() { }
}
