namespace Vorrelund.Server;

/// <summary>A player's money and belongings. Each change is sent to his client at once, unless that has not received the full lists yet.</summary>
internal sealed class Goods(Account account, Action<ServerPacket>? send = null)
{
    private readonly PlayerRecord mPlayer = account.Player ?? throw new InvalidOperationException("There is no player yet.");

    // ---------- money

    public long Balance(CurrencyType currency) => currency == CurrencyType.CRT_GOLD ? account.Gold : mPlayer.Money[(int)currency];

    public bool Pay(CurrencyType currency, long amount) => Pay((currency, amount));

    /// <summary>Pays the whole price, or nothing if there is not enough.</summary>
    public bool Pay(params IReadOnlyList<(CurrencyType Currency, long Amount)> price)
    {
        if (price.GroupBy(part => part.Currency, part => part.Amount).Any(part => part.Sum() > Balance(part.Key))) return false;
        foreach (var (currency, amount) in price) Earn(currency, -amount);
        return true;
    }

    public void Earn(CurrencyType currency, long amount)
    {
        if (amount == 0) return;
        if (currency == CurrencyType.CRT_GOLD) account.Gold += amount;
        else mPlayer.Money[(int)currency] += amount;
        send?.Invoke(new ServerPacket(NetMessage.MSG_MONEY_MODIFY).U16((int)currency).I64(amount));
    }

    // ---------- experience

    /// <summary>Adds experience, and the levels that it brings. The caller sees to the daily limit.</summary>
    public void AddExperience(long experience)
    {
        mPlayer.Experience += experience;
        mPlayer.Level = LevelDataManager.Instance.GetLevel(mPlayer.Experience);
        send?.Invoke(new ServerPacket(NetMessage.MSG_EXPERIENCE_UPDATE)
            .U16(mPlayer.Level).I64(mPlayer.Experience).I64(mPlayer.ExperienceOfDay).I64(mPlayer.ExperienceTime));
    }

    // ---------- belongings

    /// <summary>Whether the tables know this kind.</summary>
    public static bool Exists(RewardType type, uint kind) => type switch
    {
        RewardType.RT_MOENY => kind is < (uint)CurrencyType.CRT_NORMAL_COUNT or (uint)CurrencyType.CRT_GOLD,
        RewardType.RT_SKIN => SkinDataManager.Instance.GetData(kind) != null,
        RewardType.RT_CHARACTER => UnitDataManager.Instance.GetData(kind) != null,
        RewardType.RT_CHEST => ChestDataManager.Instance.GetData(kind) != null,
        RewardType.RT_BADGE => BadgeDataManager.Instance.GetData(kind) != null,
        RewardType.RT_CHIP => ChipDataManager.Instance.GetData(kind) != null,
        RewardType.RT_CHARACTER_SKIN => CharacterSkinDataManager.Instance.GetData(kind) != null,
        _ => false,
    };

    public void Give(IEnumerable<Reward> rewards)
    {
        foreach (var reward in rewards) Give(reward);
    }

    /// <summary>Gives a reward. Returns the ids of what is new.</summary>
    public uint[] Give(Reward reward) => Give((RewardType)reward.mType, reward.mData[0], reward.mData[1]);

    /// <summary>Money: a currency and its amount. All else: a kind and a count; characters and their skins are given only once.</summary>
    public uint[] Give(RewardType type, uint kind, uint count)
    {
        switch (type)
        {
            case RewardType.RT_MOENY: Earn((CurrencyType)kind, count); break;
            case RewardType.RT_CHARACTER when !mPlayer.Characters.Exists(known => known.Kind == kind):
                Add(NetMessage.MSG_CHARACTER_ADD, mPlayer.Characters, new CharacterRecord { Kind = kind }, Characters.Write);
                break;
            case RewardType.RT_CHARACTER_SKIN when !mPlayer.CharacterSkins.Contains(kind):
                Add(NetMessage.MSG_CHARACTER_SKIN_ADD, mPlayer.CharacterSkins, kind, (packet, kind) => packet.U32(kind));
                break;
            case RewardType.RT_CHIP: return [GiveChips(kind, count)];
            case RewardType.RT_CHEST:
                return Many(id => Add(NetMessage.MSG_CHEST_ADD, mPlayer.Chests, new ChestRecord { Id = id, Kind = kind }, Chests.Write));
            case RewardType.RT_BADGE: return Many(id => Add(NetMessage.MSG_BADGE_ADD, mPlayer.Badges, Badges.Make(id, kind), Badges.Write));
            case RewardType.RT_SKIN: return Many(id => GiveSkin(Skins.Make(id, kind)));
        }
        return [];

        uint[] Many(Action<uint> add)
        {
            var ids = new uint[count];
            for (int i = 0; i < count; i++)
            {
                ids[i] = ++mPlayer.LastGoodsId;
                add(ids[i]);
            }
            return ids;
        }
    }

    /// <summary>Extends the rental by so many seconds if it is rented already. Returns its id.</summary>
    public uint Lend(uint skin, long seconds, long now)
    {
        if (mPlayer.Skins.Find(known => known.Kind == skin && known.Expires > 0) is { } borrowed)
        {
            borrowed.Expires = Math.Max(borrowed.Expires, now) + seconds;
            Send(NetMessage.MSG_SKIN_UPDATE, borrowed, Skins.Write);
            return borrowed.Id;
        }
        var lent = Skins.Make(++mPlayer.LastGoodsId, skin);
        lent.Expires = now + seconds;
        GiveSkin(lent);
        return lent.Id;
    }

    /// <summary>A player's wealth is the value of his skins.</summary>
    public void Appraise()
    {
        uint wealth = Skins.GetValue(mPlayer.Skins);
        if (wealth == mPlayer.Wealth) return;
        mPlayer.Wealth = wealth;
        send?.Invoke(new ServerPacket(NetMessage.MSG_WEALTH_UPDATE).U32(wealth));
    }

    private void GiveSkin(SkinRecord skin)
    {
        Add(NetMessage.MSG_SKIN_ADD, mPlayer.Skins, skin, Skins.Write);
        Appraise();
    }

    private uint GiveChips(uint kind, uint count)
    {
        if (mPlayer.Chips.Find(known => known.Kind == kind) is { } stack)
        {
            stack.Count += count;
            Send(NetMessage.MSG_CHIP_UPDATE, stack, Warehouse.Write);
            return stack.Id;
        }
        var chips = new StackRecord { Id = ++mPlayer.LastGoodsId, Kind = kind, Count = count };
        Add(NetMessage.MSG_CHIP_ADD, mPlayer.Chips, chips, Warehouse.Write);
        return chips.Id;
    }

    private void Add<T>(NetMessage message, List<T> goods, T one, Action<ServerPacket, T> write)
    {
        goods.Add(one);
        Send(message, one, write);
    }

    private void Send<T>(NetMessage message, T one, Action<ServerPacket, T> write) => send?.Invoke(ServerPacket.Of(message, one, write));
}
