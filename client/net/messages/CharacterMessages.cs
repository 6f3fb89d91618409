/*
 * Applies the server's messages about characters and their skins to the two managers of the local
 * player. The "Get" messages replace a whole collection, the "Add" messages store a single entry,
 * and the "Unlock" messages store nothing but raise events. Applying a skin changes a character
 * that is already held, so it has an effect only after that character has been added.
 */
namespace Vorrelund;

/// <summary>The player's characters and their clothes.</summary>
internal static class CharacterMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_CHARACTERS_GET] = HandleCharactersGet,
        [NetMessage.MSG_CHARACTER_ADD] = HandleCharacterAdd,
        [NetMessage.MSG_CHARACTER_UNLOCK] = HandleCharacterUnlock,
        [NetMessage.MSG_CHARACTER_SKINS_GET] = HandleCharacterSkinsGet,
        [NetMessage.MSG_CHARACTER_SKIN_ADD] = HandleCharacterSkinAdd,
        [NetMessage.MSG_CHARACTER_SKIN_UNLOCK] = HandleCharacterSkinUnlock,
        [NetMessage.MSG_CHARACTER_SKIN_APPLY] = HandleCharacterSkinApply,
    };

    private static CharacterManager Characters => LocalPlayer.Instance.GetCharacterManager();
    private static CharacterSkinManager Skins => LocalPlayer.Instance.GetCharacterSkinManager();

    private static void HandleCharacterAdd(NetReader br) => Characters.AddCharacter(new CharacterInstance(br));
    private static void HandleCharacterUnlock(NetReader br) => HandleUnlock(RewardType.RT_CHARACTER, br.U32());
    private static void HandleCharacterSkinAdd(NetReader br) => Skins.AddSkin(new CharacterSkinInstance(br));
    private static void HandleCharacterSkinUnlock(NetReader br) => HandleUnlock(RewardType.RT_CHARACTER_SKIN, br.U32());

    private static void HandleCharactersGet(NetReader br)
    {
        // The count is read first, then that many characters. All are read before the old ones are
        // cleared, so a message that fails halfway leaves the collection as it was; a count of 0
        // empties it.
        var characters = br.Many(br.U32(), br => new CharacterInstance(br));
        Characters.ClearCharacters();
        foreach (var character in characters) Characters.AddCharacter(character);
    }

    private static void HandleCharacterSkinsGet(NetReader br)
    {
        // Read in full before clearing, for the same reason as the characters.
        var skins = br.Many(br.U32(), br => new CharacterSkinInstance(br));
        Skins.ClearSkins();
        foreach (var skin in skins) Skins.AddSkin(skin);
    }

    /// <summary>Only congratulates: the character or skin itself has come with a message of its own.</summary>
    private static void HandleUnlock(RewardType type, uint kind)
    {
        // The reward is announced before the general change, so its listeners run ahead of those
        // that refresh on CharactersChanged.
        new RewardsReceived(new Reward(type, kind)).Raise();
        new CharactersChanged().Raise();
    }

    private static void HandleCharacterSkinApply(NetReader br)
    {
        var character = Characters.GetCharacter(br.U32());
        uint skin = br.U32();
        // Skipped if the character is unknown; the event below is raised even then.
        character?.mSkin = skin;
        new CharactersChanged().Raise();
    }
}
