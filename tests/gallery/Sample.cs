/*
 * Fills LocalPlayer with a made-up account, party, notifications and skins, so that windows have
 * something to show without a server. Members and skins are built the way they would arrive:
 * Packet writes their fields into bytes, and the game's own classes read them back. FillAccount
 * also loads the design tables, which FillRifles needs, so one of the loaders has to run before
 * it.
 */
using System.Text;

namespace Vorrelund.Gallery;

/// <summary>What a server would have told about somebody who has played for some weeks.</summary>
public static partial class Sample
{
    /// <summary>
    /// Serves both as the player's DUID and as the guid of his party member, so that the two match.
    /// </summary>
    public const uint Me = 70000, Character = Defines.DEFAULT_CHARACTER_KIND_1;

    public static void FillAccount()
    {
        // Comes first because the experience below is looked up in these tables.
        foreach (var table in DesignTables.All) table.LoadFrom(AssetBundleNames.Database);
        var player = LocalPlayer.Instance.GetPlayerInfo();
        var account = LocalPlayer.Instance.GetAccountInfo();
        LocalPlayer.Instance.SetDUID(new DUID(1, Me));
        LocalPlayer.Instance.SetPreferedBattleMode(BattleMode.BM_SURVIVAL_SOLO);
        player.mName = "Marlow";
        player.mCharacter = Character;
        player.mLevel = 9;
        // Puts the player two thirds of the way through level 9. If that level began at 900 and
        // took 300, he would have 900 + 300 * 2 / 3 = 1100.
        player.mExperience = LevelDataManager.Instance.GetData(9)!.mExperience + LevelDataManager.Instance.GetLevelUpgradeExperience(9) * 2 / 3;
        // Gives each currency its own amount, 12, 19, 26 and so on, to tell them apart. Silver is
        // overwritten afterwards, so the order matters.
        for (int i = 0; i < player.mMoney.Length; i++) player.mMoney[i] = 12 + i * 7;
        player.mMoney[(int)CurrencyType.CRT_SILVER] = 48250;
        player.mMoneyCount = 3;
        player.mExpCount = 5;
        (account.mMoney, account.mIdentified, account.mOnlineTime, account.mOfflineTime) = (1320, 1, 5400, 36000);
    }

    /// <summary>
    /// The leader is named by guid and should be one of the members added here: Me, 2, 3 or 4.
    /// </summary>
    public static void FillParty(uint leader = Me)
    {
        var party = LocalPlayer.Instance.GetParty();
        party.Clear();
        party.AddMember(Member(Me, "Marlow", PartyMemberStatus.PMS_READY));
        party.AddMember(Member(2, "Wren", PartyMemberStatus.PMS_READY, character: 2));
        party.AddMember(Member(3, "Otto", PartyMemberStatus.PMS_UNREADY, character: 3));
        party.AddMember(Member(4, "MaximilianTheFox", PartyMemberStatus.PMS_BATTLE_QUEUE, character: 4));
        party.SetLeader(leader);
    }

    public static void FillNotifications()
    {
        var notifications = LocalPlayer.Instance.GetNotificationManager();
        // Walks over a copy, since removing from a list while enumerating it would throw.
        foreach (var known in notifications.GetNotifications().ToArray()) notifications.RemoveNotification(known);
        notifications.AddNotification(new NotificationFriendApply(2, "Wren"));
        // The member is built only for its mStats, which the invitation carries; it does not join
        // the party.
        notifications.AddNotification(new NotificationPartyInvite(4, Member(4, "MaximilianTheFox", PartyMemberStatus.PMS_READY).mStats));
    }

    /// <summary>Two rifle skins of the same look, one of them worn by the character.</summary>
    public static (Skin Worn, Skin Found) FillRifles()
    {
        // Throws if the tables are not loaded or no skin has this icon.
        uint kind = SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mIcon == "VL_Icon_Weapon_Rifle_Wayfarer").mKind;
        var worn = Skin(1, kind, (SkinAttribute.SA_DAMAGE, 0.04f), (SkinAttribute.SA_MONEY_BONUS, 0.05f));
        var found = Skin(2, kind, (SkinAttribute.SA_DAMAGE, 0.09f), (SkinAttribute.SA_MONEY_BONUS, 0.02f), (SkinAttribute.SA_HEALTH, 6));
        LocalPlayer.Instance.GetDepot().ClearSkins();
        LocalPlayer.Instance.GetDepot().StoreSkin(worn);
        LocalPlayer.Instance.GetDepot().StoreSkin(found);
        var data = SkinDataManager.Instance.GetData(kind)!;
        // The closing 1 is the id given to the worn skin above, which is already in the depot by
        // now.
        LocalPlayer.Instance.ApplySkin(Character, (SkinApplicableType)data.mApplicableType, data.mApplicableKind, 1);
        return (worn, found);
    }

    /// <summary>
    /// The order and width of the writes are the layout that SkinInstance reads, so neither may
    /// change alone.
    /// </summary>
    public static Skin Skin(uint id, uint kind, params (SkinAttribute Type, float Value)[] attributes) => new(new SkinInstance(Packet(packet =>
    {
        packet.Write(id);
        packet.Write(0L);
        packet.Write(kind);
        // Writes the full number of slots, whatever was passed: ElementAtOrDefault gives a zero
        // type and value past the end. The worn rifle fills two slots and leaves the rest zero;
        // attributes beyond the maximum are dropped.
        for (int i = 0; i < Defines.MAX_SKIN_ATTRIBUTES; i++)
        {
            var (type, value) = attributes.ElementAtOrDefault(i);
            packet.Write((ushort)type);
            packet.Write(value);
        }
    })));

    /// <summary>A widget on which a pointer rests.</summary>
    public static void Point(Vector2 position, string tooltip, params (string Key, object Value)[] data)
    {
        var widget = new Node(tooltip, GUISystem.Instance.GetLayer(GUISystem.LayerDefault)) { Size = new Vector2(84), Offset = position };
        widget.Add(new Image { Color = new Color(255, 255, 255, 36) });
        var trigger = widget.Add(new TooltipTrigger { tooltipName = tooltip });
        foreach (var (key, value) in data) trigger.userData[key] = value;
        // Touches the middle of the widget last, once the trigger and its data are in place.
        Input.Touch(new Vector2(widget.Bounds.Center.X, widget.Bounds.Center.Y));
    }

    public static PartyMember Member(uint guid, string name, PartyMemberStatus status, uint character = Character) => new(Packet(packet =>
    {
        packet.Write(guid);
        // The name takes a fixed width of two bytes per UTF-16 unit, filled up with nulls.
        // PadRight does not shorten, so a name must fit, or the fields behind it would shift.
        packet.Write(Encoding.Unicode.GetBytes(name.PadRight(Defines.MAX_PLAYER_NAME_WSTR + 1, '\0')));
        packet.Write(new byte[10]);
        packet.Write(character);
        packet.Write(0);
        packet.Write(0);
        packet.Write((ushort)status);
    }));

    private static NetReader Packet(Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        using var packet = new BinaryWriter(stream);
        // Four zero bytes stand before the fields of each packet.
        packet.Write(0);
        write(packet);
        return new NetReader(stream.ToArray());
    }
}
