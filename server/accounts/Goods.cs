namespace Vorrelund.Server;

/// What players are given, by the type of the reward that it is.
internal static class Goods
{
    public static void Give(Account account, Reward reward) => Give(account, (RewardType)reward.mType, reward.mData[0], reward.mData[1]);

    /// Money: a currency and its amount. All else: a kind and how many of it; people and their looks come only once.
    public static void Give(Account account, RewardType type, uint kind, uint count)
    {
        var player = account.Player!;
        switch (type)
        {
            case RewardType.RT_MOENY when kind == (uint)CurrencyType.CRT_GOLD: account.Gold += count; break;
            case RewardType.RT_MOENY when kind < player.Money.Length: player.Money[kind] += count; break;
            case RewardType.RT_CHARACTER when !player.Characters.Exists(known => known.Kind == kind):
                player.Characters.Add(new Character { Kind = kind });
                break;
            case RewardType.RT_CHARACTER_SKIN when !player.CharacterSkins.Contains(kind): player.CharacterSkins.Add(kind); break;
            case RewardType.RT_CHIP: Pile(player, player.Chips, kind, count); break;
            case RewardType.RT_CHEST: Add(count, () => player.Chests.Add(new Chest { Id = ++player.LastGoodsId, Kind = kind })); break;
            case RewardType.RT_SKIN: Add(count, () => player.Skins.Add(Skins.Make(++player.LastGoodsId, kind))); break;
            case RewardType.RT_BADGE: Add(count, () => player.Badges.Add(Badges.Make(++player.LastGoodsId, kind))); break;
        }
    }

    private static void Add(uint count, Action one)
    {
        for (uint i = 0; i < count; i++) one();
    }

    private static void Pile(Player player, List<Stack> stacks, uint kind, uint count)
    {
        var stack = stacks.Find(known => known.Kind == kind);
        if (stack == null) stacks.Add(stack = new Stack { Id = ++player.LastGoodsId, Kind = kind });
        stack.Count += count;
    }
}
