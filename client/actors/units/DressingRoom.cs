namespace Vorrelund;

/// <summary>Shows one person outside battles: dresses him, and keeps him alive with small movements.</summary>
public class DressingRoom
{
    public enum State { Loaded, Loading }

    /// <summary>Seconds between two idle movements, and between two blinks.</summary>
    public static readonly float IdlePeriodMin = 10, IdlePeriodMax = 20, BlinkPeriodMin = 3, BlinkPeriodMax = 6;

    private const int ShowPosture = 10;
    private static readonly int[] sPostures = [1, 2, 3], sPosturesOfOneBody = [2];

    /// <summary>The effects of the show pose, by a part of the model's name. Effects without a parent stand at the person's feet.</summary>
    private static readonly (string Model, (string Effect, string? Parent, Quaternion? Rotation)[] Effects)[] sShowEffects =
    [
        ("Glenn", [("VL_Effect_Charater_Glenn_Show_10", null, null)]),
        ("Tyrant", [("VL_Effect_Charater_Tyrant_Show_10", null, null), ("VL_Effect_Charater_Tyrant_Show_10_1", "VL_Weapon_MachineGun_M249", null)]),
        ("Shirley",
        [
            ("VL_Effect_Charater_Shirley_Show_10_1", null, null), ("VL_Effect_Charater_Shirley_Show_10_2", null, null),
            ("VL_Effect_Charater_Shirley_Show_10_3", "Dummy_Wheel_01", null),
        ]),
        ("FireDrake", [("VL_Effect_Charater_FireDrake_Show_10", "Bone_Head", Quaternion.FromAngles(90.65f, -45.58f, -43.894f))]),
    ];

    public delegate void IdlePostureHandler(DressingRoom dressingRoom, int posture);

    /// <summary>Raised when an idle movement begins.</summary>
    public event IdlePostureHandler? IdlePosture;

    private readonly AssetBundleLoadingListener mLoadingListener = new();
    private readonly UnitEntity mUnitEntity = new();
    private readonly List<Node> mShowEffects = [];
    private State mState;
    private float mIdleDelta = IdlePeriodMax, mBlinkDelta = BlinkPeriodMax;
    private bool mShow;
    private uint mLayer = RenderLayer.Entity;

    public State GetState() => mState;

    /// <summary>The person, for windows that place it, hide it or choose how it stands.</summary>
    public UnitEntity GetUnitEntity() => mUnitEntity;

    // ---------- dressing. All changes until the next Update are shown together

    public void SetUnit(uint unit, uint skin)
    {
        ClearShowEffects();
        mUnitEntity.SetUnit(UnitDataManager.Instance.GetData(unit), CharacterSkinDataManager.Instance.GetData(skin), reset: true);
        StartLoading();
    }

    /// <summary>Puts a weapon into the person's hand, clothes and equipment on the body.</summary>
    public void Equip(uint skin)
    {
        if (SkinDataManager.Instance.GetData(skin) is { } data) Put((SkinApplicableType)data.mApplicableType, data.mApplicableKind, data);
    }

    public void UnEquip(SkinApplicableType type, uint kind) => Put(type, kind, null);

    public void UnEquip()
    {
        mUnitEntity.ClearWeapons();
        mUnitEntity.ClearEquipments();
        mUnitEntity.ArmWeapon(null);
        StartLoading();
    }

    private void Put(SkinApplicableType type, uint kind, SkinData? skin)
    {
        if (type is SkinApplicableType.SAT_MELEE or SkinApplicableType.SAT_GUN) mUnitEntity.ArmWeapon(skin);
        if (type == SkinApplicableType.SAT_EQUIPMENT && EquipmentDataManager.Instance.GetData(kind) is { } equipment)
            mUnitEntity.EquipEquipment((EquipmentSlot)equipment.mSubType, skin);
        StartLoading();
    }

    /// <summary>Plays the show pose as soon as the person is loaded.</summary>
    public void Show() => mShow = true;

    /// <summary>Sets the render layer, which decides the cameras and lights that see the person.</summary>
    public void SetLayer(uint layer) => mLayer = layer;

    // ---------- loading

    public void StartLoading()
    {
        mLoadingListener.ClearSources();
        mLoadingListener.Listen(UnitEntity.Prepare);
        mState = State.Loading;
    }

    public void CheckLoading()
    {
        if (!mLoadingListener.IsCompleted()) return;
        mUnitEntity.Load();
        mLoadingListener.ClearSources();
        mUnitEntity.GetEntity()?.Layer = mLayer;
        mState = State.Loaded;
        if (mShow) PlayShow();
        mShow = false;
    }

    public void Update(float deltaTime)
    {
        if (mState == State.Loading)
        {
            CheckLoading();
            return;
        }
        mUnitEntity.Update(deltaTime);
        Animate(deltaTime);
    }

    public void Destroy()
    {
        mState = State.Loaded;
        mLoadingListener.ClearSources();
        ClearShowEffects();
        mUnitEntity.Destroy();
    }

    // ---------- life

    /// <summary>Off: the person stays as it stands, and takes no other posture now and then.</summary>
    public bool ChangesPosture { get; init; } = true;

    private void Animate(float deltaTime)
    {
        if (ChangesPosture) mIdleDelta -= deltaTime;
        if (mIdleDelta < 0)
        {
            int posture = Utility.RandomPick(HasVersion(CharacterSkinVersion.CSV_0) ? sPostures : sPosturesOfOneBody);
            PlayPosture(posture);
            IdlePosture?.Invoke(this, posture);
            mIdleDelta = Game.Random.Between(IdlePeriodMin, IdlePeriodMax);
        }

        mBlinkDelta -= deltaTime;
        if (mBlinkDelta >= 0) return;
        mUnitEntity.Blink();
        mBlinkDelta = Game.Random.Between(BlinkPeriodMin, BlinkPeriodMax);
    }

    private bool HasVersion(CharacterSkinVersion version) => mUnitEntity.GetSkin()?.mVersion == (int)version;

    private void PlayPosture(int posture)
    {
        mUnitEntity.SetAnimatorInt(UnitAnimatorParam.Posture_Index, posture);
        mUnitEntity.SetAnimatorTrigger(UnitAnimatorParam.Posture);
    }

    private void PlayShow()
    {
        if (HasVersion(CharacterSkinVersion.CSV_1))
        {
            PlayPosture(ShowPosture);
            mIdleDelta = IdlePeriodMax;
        }

        ClearShowEffects();
        if (mUnitEntity.GetEntity() is not { } entity || mUnitEntity.GetSkin() is not { } skin) return;
        var (_, effects) = Array.Find(sShowEffects, row => skin.mModelShow.Contains(row.Model));
        foreach (var (effect, parentName, rotation) in effects ?? [])
        {
            if ((parentName == null ? entity : entity.Search(parentName)) is not { } parent) continue;
            var added = Utility.GetTemplate(AssetBundleNames.Effect, effect, parent);
            if (rotation != null) added.LocalRotation = rotation.Value;
            mShowEffects.Add(added);
        }
    }

    private void ClearShowEffects()
    {
        mShowEffects.ForEach(effect => effect.Destroy());
        mShowEffects.Clear();
    }
}
