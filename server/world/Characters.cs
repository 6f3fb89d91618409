namespace Vorrelund.Server;

/// <summary>The characters that a player owns, and their skins.</summary>
internal static class Characters
{
    internal static void SendAll(Visitor visitor)
    {
        visitor.Send(new ServerPacket(NetMessage.MSG_CHARACTERS_GET).List(visitor.Player.Characters, Write));
        visitor.Send(new ServerPacket(NetMessage.MSG_CHARACTER_SKINS_GET).List(visitor.Player.CharacterSkins, (packet, kind) => packet.U32(kind)));
    }

    [Answers(NetMessage.MSG_CHARACTER_SELECT)]
    internal static void Select(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        if (Find(visitor, kind) == null) return;
        visitor.Player.SelectedCharacter = kind;
        visitor.Send(new ServerPacket(request.Message).U32(kind));
        Parties.Show(visitor);
    }

    [Answers(NetMessage.MSG_CHARACTER_UNLOCK)]
    internal static void Unlock(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        if (UnitDataManager.Instance.GetData(kind) is not { } unit || Find(visitor, kind) != null) return;
        if (!Pay(visitor, (CharacterUnlockType)unit.mUnlockType, unit.mUnlockData)) return;
        visitor.Goods.Give(RewardType.RT_CHARACTER, kind, 1);
        visitor.Send(new ServerPacket(request.Message).U32(kind));
    }

    [Answers(NetMessage.MSG_CHARACTER_SKIN_UNLOCK)]
    internal static void UnlockSkin(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        if (CharacterSkinDataManager.Instance.GetData(kind) is not { } skin || Find(visitor, skin.mApplicable) == null) return;
        if (visitor.Player.CharacterSkins.Contains(kind) || !Pay(visitor, (CharacterUnlockType)skin.mUnlockType, skin.mUnlockData)) return;
        visitor.Goods.Give(RewardType.RT_CHARACTER_SKIN, kind, 1);
        visitor.Send(new ServerPacket(request.Message).U32(kind));
    }

    /// <summary>A character's default skin need not be owned.</summary>
    [Answers(NetMessage.MSG_CHARACTER_SKIN_APPLY)]
    internal static void ApplySkin(Visitor visitor, Request request)
    {
        uint kind = request.U32();
        uint skin = request.U32();
        if (Find(visitor, kind) is not { } character) return;
        bool own = skin == Defines.INVALID_KIND || skin == UnitDataManager.Instance.GetData(kind)?.mDefaultSkin;
        bool bought = visitor.Player.CharacterSkins.Contains(skin) && CharacterSkinDataManager.Instance.GetData(skin)?.mApplicable == kind;
        if (!own && !bought) return;
        character.Skin = skin;
        visitor.Send(new ServerPacket(request.Message).U32(kind).U32(skin));
        Parties.Show(visitor);
    }

    /// <summary>Null if the player does not own this character.</summary>
    internal static CharacterRecord? Find(Visitor visitor, uint kind) => visitor.Player.Characters.Find(character => character.Kind == kind);

    private static bool Pay(Visitor visitor, CharacterUnlockType type, long price) => type switch
    {
        CharacterUnlockType.CUT_SILVER => visitor.Goods.Pay(CurrencyType.CRT_SILVER, price),
        CharacterUnlockType.CUT_GOLD => visitor.Goods.Pay(CurrencyType.CRT_GOLD, price),
        _ => false,
    };

    internal static void Write(ServerPacket packet, CharacterRecord character)
    {
        packet.U32(character.Kind).U32(character.Skin).Row(3, character.Badges, (packet, badge) => packet.U32(badge));
        packet.U32(character.SoloBattles).U32(character.SoloWins).U32(character.SquadBattles).U32(character.SquadWins);
    }
}

public class CharacterRecord
{
    public uint Kind;

    /// <summary>0 is the default skin.</summary>
    public uint Skin;

    /// <summary>The ids of the badges that the character wears, by slot.</summary>
    public uint[] Badges = [Defines.INVALID_ID, Defines.INVALID_ID, Defines.INVALID_ID];
    public uint SoloBattles, SoloWins, SquadBattles, SquadWins;
}
