namespace Vorrelund;

/// <summary>The cog in the corner: it closes the bag if that is open, and else opens or closes the settings.</summary>
public class GUIEntityActionEscBattle : GUIEntity
{
    public override void Initialise()
    {
        Open("EscapeBattle");
        AddButton("escbattle", () =>
        {
            if (!OwnWindows.CloseInventory()) LocalController.OpenSetting();
            ToFront();      // over the settings' shade, so that it can close them again
        });
    }
}
