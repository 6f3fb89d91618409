using System.Text;

namespace Vorrelund;

/// <summary>Asks a new player for a name.</summary>
public class GUIEntityCreatePlayer : GUIEntity
{
    private const uint TextTitle = 10120, TextDescription = 10121, TextHint = 10122, TextCreate = 10123;
    private const uint TextWrongLength = 10124, TextForbidden = 10125, TextNameTaken = 10127, TextFailed = 10126;

    private TextField mEditor;
    private Button mButtonCreate;

    public override void Initialise()
    {
        Open("CreatePlayer");
        mWindow.Index = 0;
        mWindow.SetText("Panel/Title", Utility.GetText(TextTitle));
        mWindow.SetText("Panel/Description", Utility.GetText(TextDescription));

        mEditor = mWindow.Get<TextField>("Panel/InputField");
        mEditor.Limit = Defines.MAX_PLAYER_NAME_WSTR;
        mEditor.Node.Get<Text>("Placeholder").Content = Utility.GetText(TextHint);
        mEditor.Submitted += _ => HandleButtonCreateClicked();
        mEditor.Focused = true;

        mButtonCreate = mWindow.Get<Button>("Panel/ButtonCreate");
        Utility.AssembleStandardButton(mButtonCreate, Utility.GetText(TextCreate));
        mButtonCreate.Clicked += HandleButtonCreateClicked;
    }

    public void HandleButtonCreateClicked()
    {
        if (!mButtonCreate.Usable) return;
        var name = mEditor.Content.Trim();
        if (Encoding.UTF8.GetByteCount(name) is < Defines.MIN_PLAYER_NAME_STR or > Defines.MAX_PLAYER_NAME_STR)
            Show(Utility.GetText(TextWrongLength));
        else if (!BlockedTextDataManager.Instance.IsValid(name)) Show(Utility.GetText(TextForbidden));
        else mButtonCreate.Usable = !RequestCreate(name);
    }

    /// <summary>False if the request could not be sent.</summary>
    public static bool RequestCreate(string name) => Send(new NetPacket(NetMessage.MSG_PLAYER_CREATE).Push(name));

    public void HandleCreatePlayer(NetErrorCode res)
    {
        if (res == NetErrorCode.ERR_SUCCESSED)
        {
            GUISystem.Instance.RemoveEntity(this);
            return;
        }
        uint reason = res == NetErrorCode.ERR_PLAYER_ALREADY_EXIST ? TextNameTaken : TextDefines.TEXT_ERROR_UNKNOWN;
        Show(Utility.GetText(TextFailed, Utility.GetText(reason)));
        mButtonCreate.Usable = true;
    }

    /// <summary>The text field takes the keyboard again once the player has read the message.</summary>
    private void Show(string message)
        => MessageboxManager.Instance.Show(message, Messagebox.Buttons.OK).HandleResult += (_, _) => mEditor.Focused = true;
}
