using System.Text;

namespace Vorrelund;

/// Asks who comes for the first time for a name.
public class GUIEntityCreatePlayer : GUIEntity
{
    private TextField mEditor;
    private Button mButtonCreate;

    public override void Initialise()
    {
        Open("CreatePlayer");
        mWindow.Index = 0;
        mWindow.Get<Text>("Panel/Title").Content = Utility.GetText(10120);
        mWindow.Get<Text>("Panel/Description").Content = Utility.GetText(10121);

        mEditor = mWindow.Get<TextField>("Panel/InputField");
        mEditor.Limit = Defines.MAX_PLAYER_NAME_WSTR;
        mEditor.Node.Get<Text>("Placeholder").Content = Utility.GetText(10122);
        mEditor.Submitted += _ => HandleButtonCreateClicked();
        mEditor.Focused = true;

        mButtonCreate = mWindow.Get<Button>("Panel/ButtonCreate");
        Utility.AssembleStandardButton(mButtonCreate, Utility.GetText(10123));
        mButtonCreate.Clicked += HandleButtonCreateClicked;
    }

    public void HandleButtonCreateClicked()
    {
        if (!mButtonCreate.Usable) return;
        var name = mEditor.Content.Trim();
        if (Encoding.UTF8.GetByteCount(name) is < Defines.MIN_PLAYER_NAME_STR or > Defines.MAX_PLAYER_NAME_STR) Show(Utility.GetText(10124));
        else if (!BlockedTextDataManager.Instance.IsValid(name)) Show(Utility.GetText(10125));
        else mButtonCreate.Usable = !RequestCreate(name);
    }

    /// False if the request could not leave.
    public static bool RequestCreate(string name) => Send(new NetPacket(NetMessage.MSG_PLAYER_CREATE).Push(name));

    public void HandleCreatePlayer(NetErrorCode res)
    {
        if (res == NetErrorCode.ERR_SUCCESSED)
        {
            GUISystem.Instance.RemoveEntity(this);
            return;
        }
        uint reason = res == NetErrorCode.ERR_PLAYER_ALREADY_EXIST ? 10127 : TextDefines.TEXT_ERROR_UNKNOWN;
        Show(Utility.GetText(10126, Utility.GetText(reason)));
        mButtonCreate.Usable = true;
    }

    /// Who has read it types another name at once.
    private void Show(string message)
        => MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK).HandleResult += (_, _) => mEditor.Focused = true;
}
