namespace Vorrelund;

public enum RewardType : ushort
{
    /// <summary>An empty slot.</summary>
    RT_NONE,
    RT_MOENY,
    RT_SKIN,
    RT_CHARACTER,
    RT_CHEST,
    RT_BADGE,
    RT_CHIP,
    RT_CHARACTER_SKIN,
    RT_COUNT,
}

/// <summary>What a player can receive: a currency and its amount, or a kind and how many of it.</summary>
public class Reward
{
    public readonly ushort mType;
    public readonly uint[] mData = new uint[Defines.REWARD_DATA_SIZE];

    public static Reward[] ForFirstRecharge => [.. Defines.FirstRechargeRewardType.Select((type, i)
        => new Reward((RewardType)type, Defines.FirstRechargeRewardData0[i], Defines.FirstRechargeRewardData1[i]))];

    /// <summary>The rewards for the last point of the raffle.</summary>
    public static Reward[] RaffleFinal => [.. Defines.RaffleFinalSkins.Select(skin => new Reward(RewardType.RT_SKIN, skin, 1))];

    public Reward(RewardType type, params uint[] dataList)
    {
        mType = (ushort)type;
        dataList.CopyTo(mData, 0);
    }

    public Reward(Row row)
    {
        mType = row.U16();
        for (int i = 0; i < mData.Length; i++) mData[i] = row.U32();
    }

    public Reward(NetReader br)
    {
        mType = br.U16();
        for (int i = 0; i < mData.Length; i++) mData[i] = br.U32();
    }
}
