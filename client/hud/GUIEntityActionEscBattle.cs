namespace Vorrelund;

/// The button that leads out of the battle.
public class GUIEntityActionEscBattle : GUIEntity
{
    public override void Initialise()
    {
        Open("EscapeBattle");
        AddButton("escbattle", LocalController.LeaveBattle);
    }
}
