namespace Vorrelund;

/// <summary>
/// The login window of players who come from the Pell platform: from its game hall, or from its social space Ambrel.
/// Their profile there says what they are members of, so it is read first.
/// </summary>
public class GUIEntityLoginPellGame : GUIEntityLogin
{
    private const uint TextLoadingProfile = 10131, TextProfileFailed = 10133, TextLoggingIn = 10132;

    private static readonly string[] sBlueVip = ["is_blue_vip", "is_blue_year_vip", "blue_vip_level", "is_super_blue_vip"];
    private static readonly string[] sYellowVip = ["is_yellow_vip", "is_yellow_year_vip", "yellow_vip_level", "is_yellow_high_vip"];

    private Text mText;

    public override void Initialise() => mText = OpenWaiting("LoginPellGame");

    public override void Begin()
    {
        if (Environment.Instance.GetNumArguments() == 0) HandleInvalidArguments();
        else RequestPellProfile();
    }

    private void RequestPellProfile()
    {
        if (Arguments("ID", "Key") is not [var id, var key]) return;
        var pid = Environment.Instance.GetArgument("PID");
        if (Utility.IsChannel(pid, Defines.CHANNEL_PELL_AMBREL_PID)) Defines.CHANNEL_PELL_AMBREL = true;
        mText.Content = Utility.GetText(TextLoadingProfile);
        mWindow.Run(new PellGameOpenAPI(id, key, pid).RequestProfile(HandlePellProfile));
    }

    private void HandlePellProfile(Dictionary<string, string>? profile)
    {
        bool ambrel = Defines.CHANNEL_PELL_AMBREL;
        var wanted = ambrel ? sYellowVip : sBlueVip;
        if (profile == null || !profile.ContainsKey("fcm") || !Array.TrueForAll(wanted, profile.ContainsKey))
        {
            Log.Info("Request Pell profile failed.");
            ShowWaiting(false, Utility.GetText(TextProfileFailed));
            return;
        }

        // The two profiles have different words for "no".
        var no = ambrel ? "0" : "false";
        string[] none = ["0", "0", "0", "0"], member = [Flag(wanted[0]), Flag(wanted[1]), profile[wanted[2]], Flag(wanted[3])];
        var (blue, yellow) = ambrel ? (none, member) : (member, none);
        mText.Content = Utility.GetText(TextLoggingIn);
        RequestLogin(Server, Environment.Instance.GetArgument("ID"), ambrel ? Defines.CHANNEL_AMBREL : Defines.CHANNEL_PELLGAME, ["", "", ""],
            identified: profile["fcm"], Environment.Instance.GetArgument("Key"), Environment.Instance.GetArgument("PID"),
            blue[0], blue[1], blue[2], blue[3], yellow[0], yellow[1], yellow[2], yellow[3]);

        string Flag(string key) => profile[key].Equals(no, StringComparison.OrdinalIgnoreCase) ? "0" : "1";
    }
}
