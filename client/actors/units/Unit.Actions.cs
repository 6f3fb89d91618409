namespace Vorrelund;

// How a unit uses the item in its hand, and what it gains by hits and kills.
public partial class Unit
{
    private Operator? mOperator;
    private bool mOperatorBlocked, mOperating;

    public Operator? GetOperator() => mOperator;
    public bool IsOperatorBlocked() => mOperatorBlocked;

    /// <summary>True from the order to use the item until the order to stop.</summary>
    public bool IsOperating() => mOperating;

    // ---------- arming

    /// <summary>Takes the first weapon out of its slots, or the item with that number; bare hands if there is none.</summary>
    public void SwitchWeapon(bool autoPick, uint preffered)
    {
        mOperator?.Leave();
        var item = autoPick ? mInventory.PickWeapon() : mInventory.GetItem(preffered);
        SetWeapon(item != null && Utility.IsArmable(item.GetItemType()) ? item : null);
        mOperator = GetWeapon() switch
        {
            ItemMelee melee => new OperatorMelee(this, melee.GetData().mEquipTime),
            ItemGun gun => new OperatorGun(this, gun.GetData().mEquipTime),
            ItemThrowable throwable => new OperatorThrowable(this, throwable.GetData().mEquipTime),
            ItemConsumable consumable => new OperatorConsumable(this, consumable.GetData().mEquipTime),
            _ => new OperatorMelee(this, Punch?.mEquipTime ?? 0),
        };
        mOperator.Enter();
        mVisual.HandleWeaponSwitched();
        Gamepad?.HandleWeaponSwitched();
        GUISystem.Instance.GetEntity<GUIEntityBattleStats>()?.HandleWeaponSwitched(this);
        if (this == GetBattle().GetLocalUnit()) GUISystem.Instance.GetEntity<GUIEntityWeaponAttachmentStats>()?.RefreshStats();
        LocalController?.GetCameraController()?.UpdateNormalSight();
    }

    private static MeleeData? Punch => MeleeDataManager.Instance.GetData(Defines.MELEE_PUNCH_KIND);

    /// <summary>The data of the unit's blade, or of its fists if it holds nothing; null if it holds something else.</summary>
    public MeleeData? GetMeleeData() => mWeapon == null ? Punch : (mWeapon as ItemMelee)?.GetData();

    private void UpdateOperator(float deltaTime)
    {
        if (mOperator?.IsLeaving() == true) SwitchWeapon(true, Defines.INVALID_ID);
        else mOperator?.Update(deltaTime);
    }

    /// <summary>True if the unit can take this item into its hand. An unknown number stands for bare hands.</summary>
    public bool IsWeaponSwitchable(uint id)
    {
        var item = mInventory.GetItem(id);
        return item != GetWeapon() && (item == null || Utility.IsArmable(item.GetItemType()));
    }

    /// <summary>
    /// The range of the weapon in hand. A bullet is seen only at the end of a server step, so the last step of its way does not count.
    /// </summary>
    public float GetAttackRange() => GetWeapon() switch
    {
        ItemGun gun => gun.GetStats().mRange - Defines.ServerFixedUpdateStep * gun.GetStats().mBulletSpeed,
        ItemThrowable => mAimDistance,
        _ => GetMeleeData()?.mRange ?? 0,
    };

    // ---------- what the server tells it to do

    public void Operate()
    {
        mOperating = true;
        mOperator?.OperateBegin();
    }

    public void StopOperate(bool interrupted)
    {
        mOperating = false;
        mOperator?.OperateEnd(interrupted);
    }

    public void SpecialOperate() => mOperator?.SpecialOperate();

    public void BlockOperator()
    {
        mOperatorBlocked = true;
        mOperator?.Block();
        StopOperate(true);
    }

    public void UnblockOperator()
    {
        mOperatorBlocked = false;
        mOperator?.Unblock();
    }

    public void Reload() => (mOperator as OperatorGun)?.Reload();
    public void StopReload() => (mOperator as OperatorGun)?.StopReload();
    public void Reloaded(NetReader reader) => (mOperator as OperatorGun)?.Reloaded(reader);
    public void Fire(NetReader reader) => (mOperator as OperatorGun)?.Fire(reader);

    // ---------- striking and shooting

    public void Melee() => mVisual.HandleMelee();

    /// <summary>Fires in a direction of length 1. Null unless the unit holds a gun.</summary>
    public Bullet? FireBullet(uint id, Vector3 position, Vector3 direction)
    {
        var bullet = mBattle.AddBullet(this, id);
        bullet?.Fire(position, direction);
        return bullet;
    }

    /// <summary>Fires before the server knows of it. The bullet strays by so many degrees to a random side.</summary>
    public Bullet? FireBullet(float drift)
    {
        var (sine, cosine) = MathF.SinCos(Game.Random.NextSingle() * MathF.Tau);
        var aside = new Vector3(sine, cosine, 0) * MathF.Tan(float.DegreesToRadians(drift));
        return FireBullet(Defines.INVALID_ID, GetFirePosition(), Vector3.Transform(Vector3.UnitZ + aside, mRotation).Normalized);
    }

    // ---------- throwing

    public void PrepareToss() => mVisual.HandlePrepareToss();
    public void BeginToss() => mVisual.HandleBeginToss();
    public void CancelToss() => mVisual.HandleCancelToss();

    /// <summary>Lets the throwable leave the hand. The operator ends the throw and then takes another weapon.</summary>
    public void Toss(Throwable throwable)
    {
        if (GetWeapon() is not ItemThrowable item) return;
        throwable.Toss();
        ConsumeItem(item.GetID(), Defines.ITEM_STACK_SINGLE);
        SetWeapon(null);
        (mOperator as OperatorThrowable)?.Toss();
        mVisual.HandleToss();
    }

    // ---------- using

    /// <summary>Uses items of one stack. If they heal, the reader holds by how much. The used item gives way to the last weapon.</summary>
    public bool Use(uint id, uint count, NetReader reader)
    {
        if (mInventory.GetStorageSlotByItem(id)?.GetItem() is not ItemConsumable item || item.GetCount() < count) return false;
        if ((ItemStat)item.GetData().mStat.mType == ItemStat.IS_HEALTH)
        {
            SetHealth(reader.Float());
            float recovery = reader.Float() * count;
            Heal(recovery);
            HandleHeal(recovery);
            GUISystem.Instance.GetEntity<GUIEntityNameBoard>()?.HandleUnitHeal(this, recovery);
        }
        bool armed = item == GetWeapon();
        if (!ConsumeItem(id, count)) return false;
        if (armed) SwitchWeapon(false, GetLastAttackWeapon());
        return true;
    }

    /// <summary>Takes so many items of one stack out of the storage.</summary>
    public bool ConsumeItem(uint id, uint count)
    {
        if (mInventory.GetStorageSlotByItem(id) is not { } slot || slot.GetItem()!.GetCount() < count) return false;
        Consume(slot, count);
        HandleStorageChanged();
        return true;
    }

    /// <summary>Takes so many items of one kind out of the storage, from the last stacks first; none if there are too few.</summary>
    public bool ConsumeItem(ItemType type, uint kind, uint count)
    {
        if (mInventory.GetStorageItemTotalCount(type, kind) < count) return false;
        while (count > 0 && mInventory.GetStorageSlotByItemFromBack(type, kind) is { } slot)
        {
            uint part = Math.Min(slot.GetItem()!.GetCount(), count);
            Consume(slot, part);
            count -= part;
        }
        HandleStorageChanged();
        return true;
    }

    private void Consume(ItemSlot slot, uint count)
    {
        var item = slot.GetItem()!;
        item.SetCount(item.GetCount() - count);
        if (item.GetCount() > 0) return;
        mBattle.RemoveItem(item.GetID());
        slot.SetItem(null);
    }

    // ---------- what it cannot do meanwhile

    public bool IsCasting() => IsMoveBlockCasting() || IsReviving();
    public bool IsMoveBlockCasting() => mOperator is OperatorConsumable { } consumable && consumable.IsOperating();
    public bool IsCastingOperatorConsumable() => IsMoveBlockCasting();
    public bool IsOperationBlocked() => IsReviving() || IsMounted();
    public bool IsSniping() => mOperator is OperatorGun gun && gun.IsSniping();

    // ---------- what happens to it and by it

    public void HandleDamaged(Unit? attacker) => SetCombatState(CombatState.COMBAT);

    public void HandleDamage(HitInfo victim, float damage)
    {
        bool hostile = victim.mObject switch
        {
            Unit unit => IsHostile(unit),
            Creature creature => creature.IsHostile(this),
            _ => false,
        };
        if (hostile) mCombatant?.GetBattleScore().mDamage += damage;
    }

    public void HandleHeal(float recovery) => mCombatant?.GetBattleScore().mHeal += recovery;

    /// <summary>Units with a certain talent run faster after a kill.</summary>
    public void HandleKill(HitInfo victim)
    {
        if (IsAlive() && victim.mType != HitType.HT_CREATURE && HasTalent(TalentKind.TK_SPEED_AFTER_KILL) is { } talent)
            InsertAura(
                new Aura(AuraType.ART_SPEED_AFTER_KILL, talent.mData[(int)TalentDataField.TDF_18_1], talent.mData[(int)TalentDataField.TDF_18_0]));
    }

    /// <summary>Units with a certain ability shoot better with every hit.</summary>
    public void HandleHitWithBullet(uint gunID)
    {
        if (!HasAbility(AbilityKind.ABK_RIFLE_DAMAGE_STACKS) || GetGun(gunID, GunType.GT_RIFLE) == null) return;
        var data = mAbility!.mData;
        float step = data[(int)AbilityDataField.ABDF_7_0];
        StackAura(new Aura(AuraType.ART_RIFLE_DAMAGE, data[(int)AbilityDataField.ABDF_7_2], step), step * data[(int)AbilityDataField.ABDF_7_1]);
    }

    public void HandleCriticalHitWithBullet(uint gunID) => GainAmmo(AbilityKind.ABK_AMMO_FOR_RIFLE_CRITICAL, gunID, GunType.GT_RIFLE);
    public void HandleKillWithBullet(uint gunID) => GainAmmo(AbilityKind.ABK_AMMO_FOR_SNIPER_KILL, gunID, GunType.GT_SNIPER_RIFLE);

    private void GainAmmo(AbilityKind ability, uint gunID, GunType type)
    {
        if (HasAbility(ability) && GetGun(gunID, type) is { } gun) gun.SetAmmo(gun.GetAmmo() + (uint)mAbility!.mData[0]);
    }

    private ItemGun? GetGun(uint id, GunType type)
        => mInventory.GetWeaponSlotByItem(id)?.GetItem() is ItemGun gun && gun.GetSubType() == (int)type ? gun : null;

    public void HandleSnipeBegin()
    {
        mVisual.HandleSnipeBegin();
        LocalController?.HandleSnipeBegin();
    }

    public void HandleSnipeEnd()
    {
        mVisual.HandleSnipeEnd();
        LocalController?.HandleSnipeEnd();
    }

    public void HandleFire()
    {
        mVisual.HandleFire();
        if (LocalController is not { } controller) return;
        if (mOperator is OperatorGun) controller.GetCameraController()?.HandleFire();
        controller.EnterControllState(Vorrelund.LocalController.ControllState.Firing);
        controller.GetRangeIndicator()?.Show();
    }
}
