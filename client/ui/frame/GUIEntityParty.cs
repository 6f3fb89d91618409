namespace Vorrelund;

/// <summary>The party in the hall: each member's name over his head, and the way out.</summary>
public class GUIEntityParty : GUIEntity, GUIEntitySystemBar.IFrame
{
    private const uint TextQuit = 10220, TextKick = 10221;

    private static readonly Vector2[] ItemMemberLocations = [new(1267, -149), new(269, -175), new(586, -171)];

    private Node? mItemLocal;
    private readonly List<ItemMember> mItemTeammates = [];

    private static uint LocalGUID => LocalPlayer.Instance.GetDUID().mSub;

    public override void Initialise() => Refresh(true);
    public override void Destroy() => DestroyItems();

    public override void HandleAccountEvent(AccountEvent accountEvent)
    {
        if (accountEvent is PartyChanged party) Refresh(party.Rebuild);
    }

    /// <summary>Refreshes the members' names and states. Only a rebuild shows who came or went.</summary>
    public void Refresh(bool rebuild)
    {
        if (rebuild) Rebuild();
        mItemTeammates.ForEach(item => item.Refresh());
    }

    private void Rebuild()
    {
        DestroyItems();
        var party = LocalPlayer.Instance.GetParty();
        if (party.IsEmpty()) return;
        mItemLocal = MakeRow("PartyLocal", TextQuit, HandleButtonQuitClicked);
        var others = party.GetMembers().Where(member => member.mGUID != LocalGUID);
        mItemTeammates.AddRange(others.Zip(ItemMemberLocations, (member, location) => new ItemMember(member, location)));
    }

    private void DestroyItems()
    {
        mItemLocal?.Destroy();
        mItemTeammates.ForEach(item => item.Destroy());
        mItemTeammates.Clear();
    }

    private static void HandleButtonQuitClicked() => SendAndLeaveQueue(new NetPacket(NetMessage.MSG_PARTY_LEAVE));

    /// <summary>If the party waits for a battle, it leaves the queue with whoever goes: that is the player's doing.</summary>
    private static void SendAndLeaveQueue(NetPacket request)
    {
        Send(request);
        GUISystem.Instance.GetEntity<GUIEntityBattleQueue>()?.IsLeaving = true;
    }

    /// <summary>Opens the template below all other windows.</summary>
    private static Node MakeRow(string template, uint label, Action clicked)
    {
        var row = Utility.OpenWindow(template);
        row.Index = 0;
        var button = row.Get<Button>("Button");
        Utility.AssembleStandardButton(button, Utility.GetText(label));
        button.Clicked += clicked;
        return row;
    }

    private class ItemMember
    {
        private readonly PartyMember mMember;
        private readonly Node mWindow;

        public ItemMember(PartyMember member, Vector2 location)
        {
            mMember = member;
            mWindow = MakeRow("PartyMember", TextKick, HandleButtonKickClicked);
            mWindow.Offset = location;
        }

        /// <summary>A leader who is not in the queue or a battle counts as ready.</summary>
        public void Refresh()
        {
            var party = LocalPlayer.Instance.GetParty();
            bool isLeader = party.IsLeader(mMember.mGUID);
            mWindow.SetText("Name", Text.Escape(mMember.mStats.mName));
            mWindow.Get("Leader").Active = isLeader;

            var status = isLeader && mMember.mStatus == PartyMemberStatus.PMS_UNREADY ? PartyMemberStatus.PMS_READY : mMember.mStatus;
            var text = mWindow.Get<Text>("Status");
            text.Content = Utility.GetText(Utility.GetPartyMemberStatusName(status));
            text.Color = Utility.GetPartyMemberStatusColor(status);
            mWindow.Get("Button").Active = party.IsLeader(LocalGUID);
        }

        public void Destroy() => mWindow.Destroy();

        private void HandleButtonKickClicked() => SendAndLeaveQueue(new NetPacket(NetMessage.MSG_PARTY_KICK).Push(mMember.mGUID));
    }
}
