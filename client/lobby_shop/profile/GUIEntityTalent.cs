namespace Vorrelund;

/// <summary>At every fifth level the player chooses one of three talents, and may change his mind at any time.</summary>
public class GUIEntityTalent : GUIEntity, GUIEntity.IModal, GUIEntityProfile.IPage
{
    private const uint TextLevel = 15204, TextLevelTooLow = 15250;
    private const float LockedOpacity = 0.7f;

    private readonly List<(Node Cell, int Row, TalentData Talent)> mItems = [];

    /// <summary>The talents on show. A click changes them at once, ahead of the server's answer.</summary>
    private uint[] mTalents = [];

    private static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    public override void Initialise()
    {
        Open("Talent");
        var rows = TalentDataManager.Instance.GetDataList().Values.Chunk(Defines.NUM_AVAILABLE_TALENT_PER_LEVEL).Take(Defines.NUM_TALENTS);
        foreach (var (row, talents) in rows.Index())
        {
            SetText($"Group_{row}/Level", Utility.GetText(TextLevel, Defines.TalentLevelRequired[row]));
            foreach (var (column, talent) in talents.Index()) SetupItem(mWindow.Get($"Group_{row}/Item_{column}"), row, talent);
        }
        ShowRecord();
    }

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is TalentsChanged) ShowRecord();
        if (accountEvent is PlayerChanged) Refresh();
    }

    public void Refresh()
    {
        foreach (var (cell, row, talent) in mItems)
        {
            cell.Get("Highlighting").Active = mTalents[row] == talent.mKind;
            cell.Get("Lock").Active = Player.mLevel < talent.mLevelRequired;
            cell.Opacity = Player.mLevel < talent.mLevelRequired ? LockedOpacity : 1;
        }
    }

    public void SelectTalent(uint idx, uint talent)
    {
        if (TalentDataManager.Instance.GetData(talent) is not { } data) return;
        if (Player.mLevel < data.mLevelRequired)
        {
            GUIEntitySystemMessage.Notify(Utility.GetText(TextLevelTooLow));
            return;
        }
        if (talent == mTalents[idx] && talent == Player.mTalents[idx]) return;
        mTalents[idx] = talent;
        Refresh();
        RequestUpdateTalent(idx);
    }

    /// <summary>
    /// Sends the talent of this row, even if it is confirmed: an earlier choice may still be on its way.
    /// Talents of other rows go along if the server has not confirmed them.
    /// </summary>
    public void RequestUpdateTalent(uint idx)
    {
        var changes = mTalents.Index().Where(choice => choice.Index == idx || choice.Item != Player.mTalents[choice.Index]).ToList();
        var request = new NetPacket(NetMessage.MSG_TALENT_UPDATE).Push((ushort)changes.Count);
        foreach (var (row, talent) in changes) request.Push((ushort)row).Push(talent);
        Send(request);
    }

    /// <summary>Shows the talents that the server knows. A choice that it has not taken is forgotten.</summary>
    private void ShowRecord()
    {
        mTalents = [.. Player.mTalents];
        Refresh();
    }

    private void SetupItem(Node cell, int row, TalentData talent)
    {
        cell.SetPicture("Icon", talent.mIcon);
        cell.SetText("Name", talent.mName);
        cell.SetText("Description", talent.mDescription);
        cell.AddButton("", () => SelectTalent((uint)row, talent.mKind));
        TooltipTrigger.AddStandard(cell, talent.mName, talent.mDescription);
        mItems.Add((cell, row, talent));
    }
}
