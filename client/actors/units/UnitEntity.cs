namespace Vorrelund;

/// What a person looks like: body, weapons, equipment and clothes. It knows nothing of units or bags; its owners tell it what to show.
public class UnitEntity
{
    private const string Head = "Bone_Head", Hair = "Hair";

    /// Parts of the body that something worn takes the place of.
    private static readonly (EquipmentType Type, string Part)[] sOwnClothes = [(EquipmentType.ET_COAT, "Vest"), (EquipmentType.ET_PANTS, "Trousers")];

    private static readonly UnitDummy[]
        sWeaponDummies =
        [
            UnitDummy.EquipPoint_Back_Right_0, UnitDummy.EquipPoint_Back_Left_0, UnitDummy.EquipPoint_Waist_Right, UnitDummy.EquipPoint_Waist_Middle,
        ],
        sWeaponDummiesWithBackpack =
        [
            UnitDummy.EquipPoint_Back_Right_1, UnitDummy.EquipPoint_Back_Left_1, UnitDummy.EquipPoint_Waist_Right, UnitDummy.EquipPoint_Waist_Middle,
        ],
        sEquipmentDummies = [UnitDummy.EquipPoint_Back_Middle, UnitDummy.EquipPoint_Helm, UnitDummy.EquipPoint_Cloth];

    private static readonly Dictionary<EquipmentType, SkinHideFlags> sHidden = new()
    {
        [EquipmentType.ET_HAT] = SkinHideFlags.SHF_HAT,
        [EquipmentType.ET_COAT] = SkinHideFlags.SHF_COAT,
        [EquipmentType.ET_PANTS] = SkinHideFlags.SHF_PANTS,
        [EquipmentType.ET_SHOE] = SkinHideFlags.SHF_SHOE,
        [EquipmentType.ET_GLOVE] = SkinHideFlags.SHF_GLOVE,
    };

    private readonly SortedDictionary<int, SkinData> mWeapons = [];
    private readonly SortedDictionary<EquipmentSlot, SkinData> mEquipments = [];
    private readonly List<UnitSwitchableSubEntity> mItemEntities = [];
    private UnitData? mUnit;
    private CharacterSkinData? mSkin;
    private SkinData? mArmedWeapon;
    private Vector3 mPosition;
    private Quaternion mRotation = Quaternion.Identity;
    private bool mCombat = true, mVisible = true;
    private int mIdle;

    private Node? mEntity, mBody, mHairstyle;
    private Animator? mAnimator, mEyeAnimation;
    private UnitFacialAnimation? mFacialAnimation;

    /// A foot has come down.
    public event Action? Stepped;

    // ---------- who it is

    public UnitData? GetUnit() => mUnit;
    public CharacterSkinData? GetSkin() => mSkin;
    public Node? GetEntity() => mEntity;
    public Node? GetBody() => mBody;

    /// Another person is built by the next Load; the same one only if it is asked for.
    public void SetUnit(UnitData? unit, CharacterSkinData? skin, bool reset)
    {
        if (!reset && unit == mUnit && skin == mSkin) return;
        (mUnit, mSkin) = (unit, skin);
        Destroy();
    }

    /// Asks for the bundles that it is made of.
    public static void Prepare()
    {
        AssetBundleManager.Instance.Load(AssetBundleNames.Unit);
        AssetBundleManager.Instance.Load(AssetBundleNames.Item);
    }

    public void Load()
    {
        ApplyUnit();
        ApplyItems();
    }

    public void Destroy()
    {
        DestroyItems();
        DestroyUnit();
    }

    public void DestroyItems()
    {
        mItemEntities.ForEach(item => item.Destroy());
        mItemEntities.Clear();
    }

    public void DestroyUnit()
    {
        mEntity?.Destroy();
        (mEntity, mBody, mHairstyle, mAnimator, mEyeAnimation, mFacialAnimation) = (null, null, null, null, null, null);
    }

    public void Update(float deltaTime) => mFacialAnimation?.Update(deltaTime);

    // ---------- the body

    private bool IsVersion(CharacterSkinVersion version) => mSkin?.mVersion == (int)version;

    public void ApplyUnit()
    {
        if (mEntity != null || mSkin == null) return;
        bool show = !IsVersion(CharacterSkinVersion.CSV_0) && !mCombat;
        mEntity = new Node("UnitEntity", Scene.World);
        mBody = Utility.GetTemplate(AssetBundleNames.Unit, show ? mSkin.mModelShow : mSkin.mModel, mEntity);
        Bundle.Resources.Get<Node>("BlobShadow").Copy(mBody);

        mAnimator = mBody.Find<Animator>();
        mAnimator?.Graph = Utility.GetAsset<AnimationGraph>(AssetBundleNames.Unit, show ? mSkin.mAnimatorShow : mSkin.mAnimator);
        mAnimator?.AlwaysMoves = !mCombat;
        mAnimator?.MarkReached += mark =>
        {
            if (mark == "OnStep") Stepped?.Invoke();
        };

        if (IsVersion(CharacterSkinVersion.CSV_0)) ApplyEye();
        else mFacialAnimation = new UnitFacialAnimation(mSkin, mBody);

        SetVisible(mVisible);
        SetPosition(mPosition);
        SetRotation(mRotation);
        SetCombat(mCombat);
        SetIdle(mIdle);
        if (HoldsWeapons) SetAnimatorInt(UnitAnimatorParam.Weapon, GetAnimatorWeapon(mArmedWeapon));
    }

    /// The eyes are made for a head that stands upright at the origin, as it does now.
    private void ApplyEye()
    {
        mHairstyle = mBody!.Find(Hair);
        if (GetBone(Head) is not { } head) return;
        var eye = Utility.GetTemplate(AssetBundleNames.Unit, mSkin!.mEye, null);
        eye.AttachInPlace(head);
        mEyeAnimation = eye.Find<Animator>();
        mEyeAnimation?.Enabled = false;
    }

    public void Blink()
    {
        mEyeAnimation?.Enabled = true;
        mEyeAnimation?.Play("Blink");
        mFacialAnimation?.Blink();
    }

    /// A bone by its name, upper and lower case alike.
    public Node? GetBone(string name) => mBody?.Search(name);

    // ---------- where and how it stands

    public Vector3 GetPosition() => mPosition;
    public Quaternion GetRotation() => mRotation;
    public Vector3 GetForward() => Vector3.Transform(Vector3.UnitZ, mRotation);
    public bool IsCombat() => mCombat;
    public int GetIdle() => mIdle;
    public bool IsVisible() => mVisible;

    public void SetPosition(Vector3 position)
    {
        mPosition = position;
        mEntity?.Position = position;
    }

    public void SetRotation(Quaternion rotation)
    {
        mRotation = rotation;
        mEntity?.Rotation = rotation;
    }

    /// Ready to fight, or at ease in the camp.
    public void SetCombat(bool combat)
    {
        mCombat = combat;
        SetAnimatorBool(UnitAnimatorParam.Combat, combat);
    }

    public void SetIdle(int idle)
    {
        mIdle = idle;
        SetAnimatorInt(UnitAnimatorParam.Idle, idle);
    }

    public void SetVisible(bool visible)
    {
        mVisible = visible;
        mEntity?.Opacity = visible ? 1 : 0;
    }

    public void SetAnimatorBool(UnitAnimatorParam param, bool value) => mAnimator?.Set(Defines.UnitAnimatorParamNames[(int)param], value);
    public void SetAnimatorInt(UnitAnimatorParam param, int value) => mAnimator?.Set(Defines.UnitAnimatorParamNames[(int)param], value);
    public void SetAnimatorTrigger(UnitAnimatorParam param) => mAnimator?.Trigger(Defines.UnitAnimatorParamNames[(int)param]);

    /// For who has jumped to another place: nothing that flew around him comes along.
    public void ResetParticles()
    {
        foreach (var particles in mEntity?.All<Particles>() ?? [])
        {
            if (!particles.Playing) continue;
            particles.Playing = false;
            particles.Clear();
            particles.Playing = true;
        }
    }

    // ---------- what it carries and wears. ApplyItems shows the changes

    public void EquipWeapon(int slot, SkinData? skin) => Put(mWeapons, slot, skin);
    public void EquipEquipment(EquipmentSlot slot, SkinData? skin) => Put(mEquipments, slot, skin);
    public void ClearWeapons() => mWeapons.Clear();
    public void ClearEquipments() => mEquipments.Clear();
    public bool IsBackpackEquipped() => mEquipments.ContainsKey(EquipmentSlot.ES_BAG);

    private static void Put<T>(SortedDictionary<T, SkinData> skins, T slot, SkinData? skin) where T : notnull
    {
        if (skin == null) skins.Remove(slot);
        else skins[slot] = skin;
    }

    /// Null for bare hands.
    public void ArmWeapon(SkinData? skin)
    {
        mArmedWeapon = skin;
        if (!HoldsWeapons) return;
        SetAnimatorInt(UnitAnimatorParam.Weapon, GetAnimatorWeapon(skin));
        SetAnimatorTrigger(UnitAnimatorParam.Switch);
    }

    private bool HoldsWeapons => mCombat || mUnit != null && !IsVersion(CharacterSkinVersion.CSV_1);

    /// What has not changed stays as it is, with all that moves on it.
    public void ApplyItems()
    {
        if (mEntity == null) return;
        var before = mItemEntities.ToArray();
        mItemEntities.Clear();
        ApplyWeapons(before);
        if (IsVersion(CharacterSkinVersion.CSV_0)) ApplyEquipments(before);
        ApplyArmedWeapon(before);
        foreach (var item in before.Except(mItemEntities)) item.Destroy();
        mEntity.Find<Occluded>()?.ReinitMaterials(immediately: false);
    }

    private void ApplyWeapons(UnitSwitchableSubEntity[] before)
    {
        foreach (var (slot, skin) in mWeapons) Show(before, GetAttachPoint(GetDummyForWeapon(slot)), skin, ItemDummy.EquipPoint);
    }

    private void ApplyEquipments(UnitSwitchableSubEntity[] before)
    {
        var hidden = SkinHideFlags.SHF_NONE;
        foreach (var (slot, skin) in mEquipments)
        {
            hidden |= (SkinHideFlags)skin.mHideFlags;
            var dummy = GetDummyForEquipment(slot);
            var attachPoint = dummy == UnitDummy.Count || skin.mIgnoreAttachPoint ? mEntity : GetAttachPoint(dummy);
            if (Show(before, attachPoint, skin, ItemDummy.EquipPoint) is { } added) added.Wear(mBody!);
        }
        ApplyVisibility(hidden);
    }

    private void ApplyArmedWeapon(UnitSwitchableSubEntity[] before)
    {
        if (mArmedWeapon != null) Show(before, GetAttachPoint(GetDummyForArmedWeapon(mArmedWeapon)), mArmedWeapon, ItemDummy.ArmPoint);
    }

    /// Returns the model if it had to be made.
    private UnitSwitchableSubEntity? Show(UnitSwitchableSubEntity[] before, Node? attachPoint, SkinData skin, ItemDummy dummy)
    {
        if (attachPoint == null) return null;
        var body = (BodyType)mSkin!.mBodyType;
        var known = Array.Find(before, item => item.IsMatch(attachPoint, skin, body));
        var shown = known ?? new UnitSwitchableSubEntity(attachPoint, skin, body, dummy);
        if (!mItemEntities.Contains(shown)) mItemEntities.Add(shown);
        return known == null ? shown : null;
    }

    /// A coat may leave no room for gloves, a helmet none for hair.
    private void ApplyVisibility(SkinHideFlags hidden)
    {
        mHairstyle?.Opacity = hidden.HasFlag(SkinHideFlags.SHF_HAIRSTYLE) ? 0 : 1;
        foreach (var (type, part) in sOwnClothes) mBody?.Find(part)?.Opacity = mItemEntities.Exists(item => Replaces(item, type)) ? 0 : 1;
        foreach (var item in mItemEntities)
            if (EquipmentOf(item.GetSkin()) is { } equipment && sHidden.TryGetValue((EquipmentType)equipment.mSubType, out var flag))
                item.SetVisible(!hidden.HasFlag(flag));
    }

    /// Standard clothes are those that the body has: their models are empty.
    private static bool Replaces(UnitSwitchableSubEntity item, EquipmentType type)
        => EquipmentOf(item.GetSkin())?.mSubType == (int)type && item.GetEntity().All<Mesh>().Length > 0;

    private static EquipmentData? EquipmentOf(SkinData skin)
        => (SkinApplicableType)skin.mApplicableType == SkinApplicableType.SAT_EQUIPMENT
            ? EquipmentDataManager.Instance.GetData(skin.mApplicableKind) : null;

    // ---------- the weapon in hand

    public UnitSwitchableSubEntity? GetArmedWeaponEntity()
    {
        if (mArmedWeapon == null || mSkin == null || GetAttachPoint(GetDummyForArmedWeapon(mArmedWeapon)) is not { } attachPoint) return null;
        foreach (var item in mItemEntities)
            if (item.IsMatch(attachPoint, mArmedWeapon, (BodyType)mSkin.mBodyType)) return item;
        return null;
    }

    public void DestroyArmedWeaponEntity()
    {
        if (GetArmedWeaponEntity() is not { } weapon) return;
        weapon.Destroy();
        mItemEntities.Remove(weapon);
    }

    // ---------- rules

    private Node? GetAttachPoint(UnitDummy dummy) => dummy < UnitDummy.Count ? GetBone(Defines.UnitDummyNames[(int)dummy]) : null;

    public UnitDummy GetDummyForWeapon(int slot)
    {
        var dummies = IsVersion(CharacterSkinVersion.CSV_0) && IsBackpackEquipped() ? sWeaponDummiesWithBackpack : sWeaponDummies;
        return slot >= 0 && slot < dummies.Length ? dummies[slot] : UnitDummy.Count;
    }

    public static UnitDummy GetDummyForEquipment(EquipmentSlot slot)
        => (int)slot < sEquipmentDummies.Length ? sEquipmentDummies[(int)slot] : UnitDummy.Count;

    public static UnitDummy GetDummyForArmedWeapon(SkinData skin) => (SkinApplicableType)skin.mApplicableType switch
    {
        SkinApplicableType.SAT_MELEE => UnitDummy.ArmPoint_Right_0,
        SkinApplicableType.SAT_GUN when GetSubType(skin) == (int)GunType.GT_RPG => UnitDummy.ArmPoint_Right_0,
        SkinApplicableType.SAT_GUN or SkinApplicableType.SAT_THROWABLE => UnitDummy.ArmPoint_Right_1,
        SkinApplicableType.SAT_CONSUMABLE => UnitDummy.ArmPoint_Left_0,
        _ => UnitDummy.Count,
    };

    /// How the hands move: the value of Weapon in content/unit/unit.graph.
    public static int GetAnimatorWeapon(SkinData? skin) => skin == null ? 0 : ((SkinApplicableType)skin.mApplicableType, GetSubType(skin)) switch
    {
        (SkinApplicableType.SAT_MELEE, (int)MeleeType.MT_MACHETE) => 101,
        (SkinApplicableType.SAT_GUN, (int)GunType.GT_PISTOL) => 1,
        (SkinApplicableType.SAT_GUN, (int)GunType.GT_SUBMACHINE_GUN or (int)GunType.GT_RIFLE or (int)GunType.GT_SNIPER_RIFLE) => 2,
        (SkinApplicableType.SAT_GUN, (int)GunType.GT_SHOTGUN) => 3,
        (SkinApplicableType.SAT_GUN, (int)GunType.GT_RPG) => 4,
        (SkinApplicableType.SAT_GUN, (int)GunType.GT_LIGHT_MACHINE_GUN) => 5,
        (SkinApplicableType.SAT_THROWABLE, >= 0 and < 4) => 201,
        (SkinApplicableType.SAT_CONSUMABLE, (int)ConsumableType.CT_BANDAGE) => 301,
        _ => 0,
    };

    /// Of the item that the skin is for; -1 if the tables do not know it.
    private static int GetSubType(SkinData skin)
    {
        ItemData? item = (SkinApplicableType)skin.mApplicableType switch
        {
            SkinApplicableType.SAT_MELEE => MeleeDataManager.Instance.GetData(skin.mApplicableKind),
            SkinApplicableType.SAT_GUN => GunDataManager.Instance.GetData(skin.mApplicableKind),
            SkinApplicableType.SAT_THROWABLE => ThrowableDataManager.Instance.GetData(skin.mApplicableKind),
            SkinApplicableType.SAT_CONSUMABLE => ConsumableDataManager.Instance.GetData(skin.mApplicableKind),
            _ => null,
        };
        return item?.mSubType ?? -1;
    }
}
