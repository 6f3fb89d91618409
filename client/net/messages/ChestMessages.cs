namespace Vorrelund;

/// <summary>Chests are bought and opened. The chests, what was in them, and the money come with messages of their own.</summary>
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
        br.U16();                                                   // how many; not shown
        long bonus = br.Int64();
        if (ChestDataManager.Instance.GetData(kind) is not { } chest) return;
        if (chest.mType == (int)ChestType.CT_PREMIUM)
        {
            player.mChestPurchaseTime1 = br.Int64();
            player.mChestPurchaseTimesDaily1 = br.U16();
            int? place = br.Index(player.mChestPremiumPurchaseTimes.Length);
            uint times = br.U32();
            if (place is { } index) player.mChestPremiumPurchaseTimes[index] = times;
        }
        if (chest.mType == (int)ChestType.CT_NORMAL)
        {
            player.mChestPurchaseTime0 = br.Int64();
            player.mChestPurchaseTimesDaily0 = br.U16();
        }

        var extra = bonus < 1 ? "" : Utility.GetText(TextBonusCurrency) + Utility.GetText(TextDefines.TEXT_PLUS) + bonus.ToText("N0");
        GUIEntitySystemMessage.Notify(Utility.GetText(TextPurchased, extra));
    }

    private static void HandleChestOpen(NetReader br)
    {
        uint id = br.U32();
        var reward = new Reward(br);
        var goods = br.Many(br.U16(), br => br.U32());
        var depot = LocalPlayer.Instance.GetDepot();
        if (depot.GetChest(id) is not { } chest || ChestDataManager.Instance.GetData(chest.GetInstance().mKind) is not { } data) return;

        var times = LocalPlayer.Instance.GetPlayerInfo().mChestPremiumOpenTimes;
        if (data.mType == (int)ChestType.CT_PREMIUM && Utility.GetPremiumChestOpenIndex(data.mKind) is var index && index < times.Length)
            times[index] = br.U32();
        new ChestOpened(chest, reward, goods).Raise();
        if (GUISystem.Instance.GetEntity<ChestOpeningScreen>()?.IsOpening(chest) != true)       // the player did not wait
            GUIEntitySystemMessage.Notify(data.mName + Utility.GetText(TextDefines.TEXT_COLON) + Utility.GetRewardCountedName(reward));
        depot.RemoveChest(id);
        new ChestsChanged().Raise();
    }
}
