namespace Vorrelund.Server;

/// Whom a player can be, and how they look.
internal static class Characters
{
    internal static void SendAll(Visitor visitor)
    {
        visitor.Send(new Frame(NetMessage.MSG_CHARACTERS_GET).List(visitor.Player.Characters, Write));
        visitor.Send(new Frame(NetMessage.MSG_CHARACTER_SKINS_GET).List(visitor.Player.CharacterSkins, (frame, kind) => frame.U32(kind)));
    }

    internal static void Write(Frame frame, Character character)
    {
        frame.U32(character.Kind).U32(character.Skin).Row(3, character.Badges, (frame, badge) => frame.U32(badge));
        frame.U32(character.SoloBattles).U32(character.SoloWins).U32(character.SquadBattles).U32(character.SquadWins);
    }
}

public class Character
{
    public uint Kind;

    /// 0: as everybody knows them.
    public uint Skin;

    /// The goods' ids, by slot.
    public uint[] Badges = [Defines.INVALID_ID, Defines.INVALID_ID, Defines.INVALID_ID];
    public uint SoloBattles, SoloWins, SquadBattles, SquadWins;
}
