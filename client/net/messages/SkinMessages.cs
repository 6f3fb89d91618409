namespace Vorrelund;

/// <summary>Skins of the depot are bought, salvaged, reforged and equipped.</summary>
internal static class SkinMessages
{
    public static readonly Dictionary<NetMessage, Action<NetReader>> Handlers = new()
    {
        [NetMessage.MSG_SKIN_PURCHASE] = HandleSkinPurchase,
        [NetMessage.MSG_SKIN_SALVAGE] = HandleSkinSalvage,
        [NetMessage.MSG_SKIN_REFORGE] = HandleSkinReforge,
        [NetMessage.MSG_SKIN_APPLIES_GET] = HandleSkinAppliesGet,
        [NetMessage.MSG_SKIN_APPLY] = HandleSkinApply,
    };

    private static Depot Depot => LocalPlayer.Instance.GetDepot();

    private static void HandleSkinPurchase(NetReader br)
    {
        if (Depot.GetSkin(br.U32()) is { } skin) new RewardsReceived(new Reward(RewardType.RT_SKIN, skin.GetInstance().mStats.mKind, 1)).Raise();
    }

    /// <summary>Characters that still use a salvaged skin show the default one.</summary>
    private static void HandleSkinSalvage(NetReader br)
    {
        var skins = br.Many(br.U16(), br => br.U32());
        var rewards = br.Many(br.U16(), br => new Reward(RewardType.RT_MOENY, br.U16(), (uint)br.U64()));
        foreach (uint skin in skins) Depot.RemoveSkin(skin);
        new SkinsSalvaged().Raise();
        new RewardsReceived(rewards).Raise();
    }

    private static void HandleSkinReforge(NetReader br)
    {
        var instance = new SkinInstance(br);
        var skin = Depot.GetSkin(instance.mID);
        skin?.SetInstance(instance);
        new PlayerChanged().Raise();
        if (skin != null) new SkinReforged(skin).Raise();
    }

    private static void HandleSkinAppliesGet(NetReader br)
    {
        var applies = br.Many(br.U32(), br => new SkinApply(br));
        var worn = LocalPlayer.Instance.GetSkinApplyManager();
        worn.ClearSkins();
        foreach (var apply in applies) worn.ApplySkin(apply);
    }

    private static void HandleSkinApply(NetReader br)
    {
        uint character = br.U32();
        var type = (SkinApplicableType)br.U16();
        uint kind = br.U32();
        uint skin = br.U32();
        LocalPlayer.Instance.ApplySkin(character, type, kind, skin);
        new SkinApplied().Raise();
    }
}
