namespace Vorrelund;

/// <summary>
/// What a person looks like: body, weapons, equipment and clothes. It knows nothing of units or bags; its owners tell it what to show.
/// </summary>
public class UnitEntity
{
    private const string Head = "Bone_Head", Hair = "Hair";

    /// <summary>Parts of the body that something worn takes the place of.</summary>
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

    private Model? mModel;

    /// <summary>Raised when a foot comes down.</summary>
    public event Action? Stepped;

    // ---------- who it is

    public UnitData? GetUnit() => mUnit;
    public CharacterSkinData? GetSkin() => mSkin;
    public Node? GetEntity() => mModel?.mRoot;
    public Node? GetBody() => mModel?.mBody;

    /// <summary>Sets the person that the next Load builds. The same one is built again only on reset.</summary>
    public void SetUnit(UnitData? unit, CharacterSkinData? skin, bool reset)
    {
        if (!reset && unit == mUnit && skin == mSkin) return;
        (mUnit, mSkin) = (unit, skin);
        Destroy();
    }

    /// <summary>Asks for the bundles that it is made of.</summary>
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
        mModel?.mRoot.Destroy();
        mModel = null;
    }

    public void Update(float deltaTime) => mModel?.mFacialAnimation?.Update(deltaTime);

    // ---------- the body

    private bool IsVersion(CharacterSkinVersion version) => mSkin?.mVersion == (int)version;

    public void ApplyUnit()
    {
        if (mModel != null || mSkin == null) return;
        bool show = !IsVersion(CharacterSkinVersion.CSV_0) && !mCombat;
        var root = new Node("UnitEntity", Scene.World);
        var body = Utility.GetTemplate(AssetBundleNames.Unit, show ? mSkin.mModelShow : mSkin.mModel, root);
        Bundle.Resources.Get<Node>("BlobShadow").Copy(body);

        var animator = body.Find<Animator>();
        mModel = new Model(root, body, animator);
        animator?.Graph = Utility.GetAsset<AnimationGraph>(AssetBundleNames.Unit, show ? mSkin.mAnimatorShow : mSkin.mAnimator);
        animator?.AlwaysMoves = !mCombat;
        animator?.MarkReached += mark =>
        {
            if (mark == "OnStep") Stepped?.Invoke();
        };

        if (IsVersion(CharacterSkinVersion.CSV_0)) ApplyEye(mModel);
        else mModel.mFacialAnimation = new UnitFacialAnimation(mSkin, body);

        SetVisible(mVisible);
        SetPosition(mPosition);
        SetRotation(mRotation);
        SetCombat(mCombat);
        SetIdle(mIdle);
        if (HoldsWeapons) SetAnimatorInt(UnitAnimatorParam.Weapon, GetAnimatorWeapon(mArmedWeapon));
    }

    /// <summary>The eyes are made for a head that stands upright at the origin, as it does now.</summary>
    private void ApplyEye(Model model)
    {
        model.mHairstyle = model.mBody.Find(Hair);
        if (GetBone(Head) is not { } head) return;
        var eye = Utility.GetTemplate(AssetBundleNames.Unit, mSkin!.mEye, null);
        eye.AttachInPlace(head);
        model.mEyeAnimation = eye.Find<Animator>();
        model.mEyeAnimation?.Enabled = false;
    }

    public void Blink()
    {
        mModel?.mEyeAnimation?.Enabled = true;
        mModel?.mEyeAnimation?.Play("Blink");
        mModel?.mFacialAnimation?.Blink();
    }

    /// <summary>A bone by its name, upper and lower case alike.</summary>
    public Node? GetBone(string name) => mModel?.mBody.Search(name);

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
        mModel?.mRoot.Position = position;
    }

    public void SetRotation(Quaternion rotation)
    {
        mRotation = rotation;
        mModel?.mRoot.Rotation = rotation;
    }

    /// <summary>Ready to fight, or at ease in the camp.</summary>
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
        mModel?.mRoot.Opacity = visible ? 1 : 0;
    }

    /// <summary>Brings the bones of a hidden person, which rest, to where they would be now.</summary>
    public void PoseUnseen() => mModel?.mAnimator?.PoseUnseen();

    public void SetAnimatorBool(UnitAnimatorParam param, bool value) => mModel?.mAnimator?.Set(Defines.UnitAnimatorParamNames[(int)param], value);
    public void SetAnimatorInt(UnitAnimatorParam param, int value) => mModel?.mAnimator?.Set(Defines.UnitAnimatorParamNames[(int)param], value);
    public void SetAnimatorTrigger(UnitAnimatorParam param) => mModel?.mAnimator?.Trigger(Defines.UnitAnimatorParamNames[(int)param]);

    /// <summary>Clears the particles of a person who has jumped to another place.</summary>
    public void ResetParticles()
    {
        foreach (var particles in mModel?.mRoot.All<Particles>() ?? [])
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

    /// <summary>Null for bare hands.</summary>
    public void ArmWeapon(SkinData? skin)
    {
        mArmedWeapon = skin;
        if (!HoldsWeapons) return;
        SetAnimatorInt(UnitAnimatorParam.Weapon, GetAnimatorWeapon(skin));
        SetAnimatorTrigger(UnitAnimatorParam.Switch);
    }

    private bool HoldsWeapons => mCombat || mUnit != null && !IsVersion(CharacterSkinVersion.CSV_1);

    /// <summary>Shows the changes. Models that have not changed stay, with all that moves on them.</summary>
    public void ApplyItems()
    {
        if (mModel == null) return;
        var before = mItemEntities.ToArray();
        mItemEntities.Clear();
        ApplyWeapons(before);
        if (IsVersion(CharacterSkinVersion.CSV_0)) ApplyEquipments(mModel, before);
        ApplyArmedWeapon(before);
        foreach (var item in before.Except(mItemEntities)) item.Destroy();
        mModel.mRoot.Find<Occluded>()?.ReinitMaterials(immediately: false);
    }

    private void ApplyWeapons(UnitSwitchableSubEntity[] before)
    {
        foreach (var (slot, skin) in mWeapons) Show(before, GetAttachPoint(GetDummyForWeapon(slot)), skin, ItemDummy.EquipPoint);
    }

    private void ApplyEquipments(Model model, UnitSwitchableSubEntity[] before)
    {
        var hidden = SkinHideFlags.SHF_NONE;
        foreach (var (slot, skin) in mEquipments)
        {
            hidden |= (SkinHideFlags)skin.mHideFlags;
            var dummy = GetDummyForEquipment(slot);
            var attachPoint = dummy == UnitDummy.Count || skin.mIgnoreAttachPoint ? model.mRoot : GetAttachPoint(dummy);
            if (Show(before, attachPoint, skin, ItemDummy.EquipPoint) is { } added) added.Wear(model.mBody);
        }
        ApplyVisibility(model, hidden);
    }

    private void ApplyArmedWeapon(UnitSwitchableSubEntity[] before)
    {
        if (mArmedWeapon != null) Show(before, GetAttachPoint(GetDummyForArmedWeapon(mArmedWeapon)), mArmedWeapon, ItemDummy.ArmPoint);
    }

    /// <summary>Returns the model if it had to be made.</summary>
    private UnitSwitchableSubEntity? Show(UnitSwitchableSubEntity[] before, Node? attachPoint, SkinData skin, ItemDummy dummy)
    {
        if (attachPoint == null) return null;
        var body = (BodyType)mSkin!.mBodyType;
        var known = Array.Find(before, item => item.IsMatch(attachPoint, skin, body));
        var shown = known ?? new UnitSwitchableSubEntity(attachPoint, skin, body, dummy);
        if (!mItemEntities.Contains(shown)) mItemEntities.Add(shown);
        return known == null ? shown : null;
    }

    /// <summary>A coat may leave no room for gloves, a helmet none for hair.</summary>
    private void ApplyVisibility(Model model, SkinHideFlags hidden)
    {
        model.mHairstyle?.Opacity = hidden.HasFlag(SkinHideFlags.SHF_HAIRSTYLE) ? 0 : 1;
        foreach (var (type, part) in sOwnClothes) model.mBody.Find(part)?.Opacity = mItemEntities.Exists(item => Replaces(item, type)) ? 0 : 1;
        foreach (var item in mItemEntities)
            if (EquipmentOf(item.GetSkin()) is { } equipment && sHidden.TryGetValue((EquipmentType)equipment.mSubType, out var flag))
                item.SetVisible(!hidden.HasFlag(flag));
    }

    /// <summary>True if the item covers the body's own clothes. Standard clothes don't: their models are empty.</summary>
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

    /// <summary>How the hands move: the value of Weapon in content/unit/unit.graph.</summary>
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

    /// <summary>The subtype of the item that the skin is for; -1 if the tables do not know it.</summary>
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

    /// <summary>The nodes and animations of a person that is loaded.</summary>
    private class Model(Node root, Node body, Animator? animator)
    {
        public readonly Node mRoot = root, mBody = body;
        public readonly Animator? mAnimator = animator;
        public Node? mHairstyle;
        public Animator? mEyeAnimation;
        public UnitFacialAnimation? mFacialAnimation;
    }
}
