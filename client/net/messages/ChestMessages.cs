namespace Vorrelund;

/// Chests are bought and opened. Themselves and what was in them, and the money, come with messages of their own.
internal static class ChestMessages
{
    private const uint TextBonusCurrency = 15104, TextPurchased = 10114;

    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_CHEST_PURCHASE] = HandleChestPurchase,
        [NetMessage.MSG_CHEST_OPEN] = HandleChestOpen,
    };

    private static void HandleChestPurchase(NetReader br)
    {
        var player = LocalPlayer.Instance.GetPlayerInfo();
        uint kind = br.U32();
        br.U16();                                                   // how many; the player knows
        long bonus = br.Int64();
        if (ChestDataManager.Instance.GetData(kind) is not { } chest) return;
        if (chest.mType == (int)ChestType.CT_PREMIUM)
        {
            (player.mChestPurchaseTime1, player.mChestPurchaseTimesDaily1) = (br.Int64(), br.U16());
            var (place, times) = (br.Index(player.mChestPremiumPurchaseTimes.Length), br.U32());
            if (place is { } index) player.mChestPremiumPurchaseTimes[index] = times;
        }
        if (chest.mType == (int)ChestType.CT_NORMAL)
            (player.mChestPurchaseTime0, player.mChestPurchaseTimesDaily0) = (br.Int64(), br.U16());

        var extra = bonus < 1 ? "" : Utility.GetText(TextBonusCurrency) + Utility.GetText(TextDefines.TEXT_PLUS) + bonus.ToText("N0");
        GUIEntitySystemMessage.Notify(Utility.GetText(TextPurchased, extra));
    }

    private static void HandleChestOpen(NetReader br)
    {
        var (id, reward, goods) = (br.U32(), new Reward(br), br.Many(br.U16(), br => br.U32()));
        var depot = LocalPlayer.Instance.GetDepot();
        if (depot.GetChest(id) is not { } chest || ChestDataManager.Instance.GetData(chest.GetInstance().mKind) is not { } data) return;

        var times = LocalPlayer.Instance.GetPlayerInfo().mChestPremiumOpenTimes;
        if (data.mType == (int)ChestType.CT_PREMIUM && Utility.GetPremiumChestOpenIndex(data.mKind) is var index && index < times.Length)
            times[index] = br.U32();
        new ChestOpened(chest, reward, goods).Tell();
        depot.RemoveChest(id);
        new ChestsChanged().Tell();
    }
}
