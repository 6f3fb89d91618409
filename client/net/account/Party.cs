namespace Vorrelund;

public enum PartyMemberStatus : ushort { PMS_UNREADY, PMS_READY, PMS_BATTLE_QUEUE, PMS_BATTLE }

public class PartyMember(NetReader br)
{
    public readonly uint mGUID = br.U32();
    public readonly SocialStats mStats = new(br);
    public readonly uint mCharacter = br.U32();
    private readonly uint mCharacterSkin = br.U32();
    private readonly uint[] mSkins = br.Many(br.U32(), br => br.U32());
    public PartyMemberStatus mStatus = (PartyMemberStatus)br.U16();

    /// <summary>The default skin of the member's character if the tables do not know the one in use.</summary>
    public uint GetCharacterSkin()
        => CharacterSkinDataManager.Instance.GetData(mCharacterSkin)?.mKind
            ?? UnitDataManager.Instance.GetData(mCharacter)?.mDefaultSkin ?? Defines.INVALID_KIND;

    public SkinData? GetSkinApplying(SkinApplicableType type, uint kind) => Utility.GetSkinApplying(type, kind, mSkins);

    public uint GetSkinKindApplying(SkinApplicableType type, uint kind)
        => Utility.GetSkinKindApplying(type, kind, Utility.GetBodyType(GetCharacterSkin()), mSkins);
}

/// <summary>The players who go into battle together, the local one among them. Empty if the player is in no party.</summary>
public class Party
{
    private readonly OrderedDictionary<uint, PartyMember> mMembers = [];
    private uint mLeader = Defines.INVALID_ID;

    public PartyMember? GetMember(uint guid) => mMembers.GetValueOrDefault(guid);
    public void AddMember(PartyMember member) => mMembers[member.mGUID] = member;
    public void RemoveMember(uint guid) => mMembers.Remove(guid);
    public IReadOnlyCollection<PartyMember> GetMembers() => mMembers.Values;
    public bool IsEmpty() => mMembers.Count == 0;
    public int GetSize() => mMembers.Count;

    public void SetLeader(uint guid) => mLeader = guid;
    public bool IsLeader(uint guid) => mLeader == guid;

    /// <summary>True if all members but the leader are ready. The leader is the one who starts the battle.</summary>
    public bool CheckReady() => mMembers.Values.All(member => member.mStatus == PartyMemberStatus.PMS_READY || IsLeader(member.mGUID));

    public void Clear()
    {
        mMembers.Clear();
        mLeader = Defines.INVALID_ID;
    }
}
