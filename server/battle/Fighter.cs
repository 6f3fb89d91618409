namespace Vorrelund.Server;

internal enum Condition { Alive, Down, Dead }

/// Somebody in a battle, and his body on the map. The others know the two by different numbers.
internal abstract class Fighter(uint id, int team, UnitData data, uint look)
{
    private const uint FirstUnit = 1000, ItemsPerUnit = 100;

    public uint Id => id;
    public uint Unit => FirstUnit + id;
    public int Team => team;
    public UnitData Data => data;

    public Vector3 Position;
    public float Yaw, AimDistance;
    public Vector2 Ground => MathHelper.Vector3To2(Position);

    // ---------- what he goes through

    public Condition Condition { get; private set; }
    public float Health { get; protected set; } = data.mMaxHealth;
    private float mShield = AbilityDataManager.Instance.GetData(data.mAbility) is { mKind: (uint)AbilityKind.ABK_1 } ability
        ? ability.mData[(int)AbilityDataField.ABDF_1_0] : 0;

    /// 0 until his team is out.
    public int Rank;
    public float SecondsSurvived, Travelled;

    /// The games reckon in the same way: who has a comrade on his feet falls first, and dies later.
    public void TakeDamage(float damage, bool hasHelp)
    {
        mShield -= damage;
        if (mShield >= 0) return;
        Health = Math.Max(0, Health + mShield);
        mShield = 0;
        if (Health > 0) return;
        if (Condition == Condition.Alive && hasHelp) (Condition, Health) = (Condition.Down, data.mMaxDownHealth);
        else Condition = Condition.Dead;
    }

    public void Bleed(float seconds) => Health = Math.Max(0, Health - data.mDownHealthLossSpeed * seconds);
    public void Die() => (Condition, Health) = (Condition.Dead, 0);

    // ---------- how he is written

    public void WriteStatus(Frame frame) => frame.Vector(Position).F32(Yaw).F32(AimDistance);

    /// The skins that he has brought along.
    protected virtual List<Skin> Skins => [];

    /// For MSG_PLAYERS_BATTLE_INFO.
    public void WriteUnit(Frame frame)
    {
        frame.U32(Unit).U32(data.mKind).U32(look).List(Skins, Server.Skins.WriteStats).U16(team);
        WriteStatus(frame);
        WriteItems(frame);
        WriteClothes(frame);
    }

    /// Storage, weapons and gear: everybody begins with nothing.
    public static void WriteItems(Frame frame) => frame.U16(0).U16(0).U16(0);

    private void WriteClothes(Frame frame)
    {
        int body = CharacterSkinDataManager.Instance.GetData(look)?.mBodyType ?? 0;
        var clothes = new List<(EquipmentData Item, Skin? Skin)>();
        foreach (var item in EquipmentDataManager.Instance.GetDataList().Values.Where(item => item.mSubType >= (int)EquipmentType.ET_APPEARANCE))
        {
            var skin = Skins.Find(skin => SkinDataManager.Instance.GetData(skin.Kind) is { } data
                && data.mApplicableType == (int)SkinApplicableType.SAT_EQUIPMENT && data.mApplicableKind == item.mKind);
            if (skin != null || item.mDefaultSkin[body] != 0) clothes.Add((item, skin));
        }

        frame.U16(clothes.Count);
        foreach (var (item, skin) in clothes)
        {
            frame.U16(item.mSubType).U32(Unit * ItemsPerUnit + item.mSubType).U16((int)ItemType.IT_EQUIPMENT).U32(item.mKind);
            frame.U32(1).Flag(skin != null);
            if (skin != null) Server.Skins.WriteStats(frame, skin);
            frame.U16(body);
        }
    }
}
