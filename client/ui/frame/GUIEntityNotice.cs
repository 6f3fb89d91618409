namespace Vorrelund;

/// <summary>A page of news for players in China, once after each login.</summary>
public class GUIEntityNotice : GUIEntity
{
    public override void Initialise()
    {
        Open("Notice");
        AddButton("Panel/ButtonClose", HandleButtonCloseClicked);
        AddButton("Panel/ButtonBack", HandleButtonCloseClicked);
    }

    public void HandleButtonCloseClicked() => GUISystem.Instance.RemoveEntity<GUIEntityNotice>();
}
