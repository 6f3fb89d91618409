namespace Vorrelund.Tests;

/// <summary>
/// The sample player (48,250 silver, 1,320 gold) with two characters and no badge. A badge's kind is ten times its set plus its slot plus one.
/// </summary>
public abstract class BadgeTestBase : IDisposable
{
    protected const uint Hale = 1, Tansy = 2, Hedgehog = 11, Otter = 21, Swallow = 31, Owl = 51;
    protected const string Select = "BadgeSelect/Panel/", Action = Select + "ButtonsGroup/Button";

    private protected readonly Lobby mLobby = new();

    protected BadgeTestBase()
    {
        LocalPlayer.Instance.GetCharacterManager().ClearCharacters();
        foreach (uint kind in new[] { Hale, Tansy }) mLobby.Hear(NetMessage.MSG_CHARACTER_ADD, kind, 0u, -1, -1, -1, new byte[16]);
    }

    public void Dispose()
    {
        var problems = Log.Problems.ToArray();
        mLobby.Dispose();
        Assert.Empty(problems);
    }

    /// <summary>A badge's record. Its stats are health, nothing and view range, and its ability makes armour tougher.</summary>
    protected static object[] Record(uint id, uint kind, ushort rank = 1, ushort level = 1, long experience = 0, uint ability = 1)
        => [id, kind, rank, level, experience, (ushort)1, (ushort)0, (ushort)2, ability];

    protected static void SetMoney(int currency, long amount) => LocalPlayer.Instance.GetPlayerInfo().mMoney[currency] = amount;

    protected void Give(object[] record) => mLobby.Hear(NetMessage.MSG_BADGE_ADD, record);
    protected void Wear(uint character, ushort slot, uint badge) => mLobby.Hear(NetMessage.MSG_BADGE_SELECT, character, (ushort)1, slot, badge);

    protected void OpenPage()
    {
        mLobby.Click("SystemBar/GroupButton/ButtonCustomize");
        mLobby.Click("Profile/Button_Badge");
    }

    protected void OpenUpperSlot()
    {
        OpenPage();
        mLobby.Click("Panel_Badges/Badge_0");
        mLobby.Wait(0.2f);
    }

    /// <summary>The click is answered by this short message, and nothing is sent.</summary>
    protected void AssertRefused(string button, uint text)
    {
        mLobby.Click(button);
        Assert.Equal(Utility.GetText(text), mLobby.Toast);
        Assert.Empty(mLobby.Sent());
    }

    protected int CountStars(string group) => Enumerable.Range(0, 3).Count(i => mLobby.Shows($"{group}/StarBG_{i}/Star"));
}
