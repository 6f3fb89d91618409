using System.Collections.ObjectModel;

namespace Vorrelund;

/// All who fight, and all things that move or lie about, by their ids and in the order in which they came.
public abstract partial class Battle
{
    private readonly Entities<Loot> mLoots = new(loot => loot.GetID(), loot => loot.Destroy());
    private readonly List<Unit> mUnits = [];
    private readonly Entities<Bullet> mBullets = new(bullet => bullet.GetID(), bullet => bullet.Destroy());
    private readonly Entities<Throwable> mThrowables = new(throwable => throwable.GetID(), throwable => throwable.Destroy());
    private readonly Entities<Vehicle> mVehicles = new(vehicle => vehicle.GetID(), vehicle => vehicle.Destroy());
    private readonly Entities<Creature> mCreatures = new(creature => creature.GetID(), creature => creature.Destroy());

    public IReadOnlyList<Loot> GetLoots() => mLoots;
    public IReadOnlyList<Unit> GetUnits() => mUnits;
    public IReadOnlyList<Vehicle> GetVehicles() => mVehicles;
    public IReadOnlyList<Creature> GetCreatures() => mCreatures;

    public Loot? GetLoot(uint id) => mLoots.Get(id);
    public Unit? GetUnit(uint id) => null;
    public Bullet? GetBullet(uint id) => mBullets.Get(id);
    public Throwable? GetThrowable(uint id) => mThrowables.Get(id);
    public Vehicle? GetVehicle(uint id) => mVehicles.Get(id);
    public Creature? GetCreature(uint id) => mCreatures.Get(id);

    public Loot AddLoot(uint id, bool isDropLoot) => mLoots.Put(new Loot(this, id, isDropLoot));
    public Bullet AddBullet(Unit shooter, uint id) => mBullets.Put(new Bullet(shooter, id));
    public Vehicle AddVehicle(uint id, uint kind) => mVehicles.Put(new Vehicle(this, id, kind));
    public Creature AddCreature(uint id, uint kind) => mCreatures.Put(new Creature(this, id, kind));

    /// What the unit holds; null if that cannot be thrown.
    public Throwable? AddThrowable(Unit thrower, uint id) => thrower.GetWeapon() is not ItemThrowable item ? null : mThrowables.Put(
        (ThrowableType)item.GetSubType() == ThrowableType.TT_SMOKE_GRENADE ? new SmokeGrenade(thrower, id, item) : new Throwable(thrower, id, item));

    /// With all that is in it.
    public void RemoveLoot(uint id)
    {
        if (GetLoot(id) is not { } loot) return;
        for (ushort position = 0; position < loot.GetNumSlots(); position++)
            if (loot.GetSlot(position)?.GetItem() is { } item) RemoveItem(item.GetID());
        mLoots.Drop(id);
    }

    public void RemoveVehicle(uint id) => mVehicles.Drop(id);
    public void RemoveCreature(uint id) => mCreatures.Drop(id);

    /// The unit of the player who sits here; null if he has none.
    public Unit? GetLocalUnit() => null;

    // ---------- teams

    /// In the order of the units.
    public List<Unit> GetTeamMembers(ushort team) => [];
    public ushort GetTeamSize(ushort team) => 0;

    /// Those who stand.
    public ushort GetTeamAlives(ushort team) => 0;

    /// Those who are not dead.
    public ushort GetTeamSurvivors(ushort team) => 0;

    /// The unit's number among its team, from 1.
    public ushort GetTeamPosition(Unit unit) => 0;
    public ushort GetNumTeams() => 0;
    public ushort GetNumSurvivors() => 0;
    public ushort GetSurvivedTeams() => 0;

    /// The first with somebody who is not dead; 0 if all are.
    public ushort GetSurvivedTeam() => 0;

    // ---------- what happens to them. The modes add their own

    public virtual void HandleUnitMoved(Unit unit) { }
    public virtual void HandleUnitTurned(Unit unit) { }
    public virtual void HandleUnitDamaged(Unit? attacker, Unit victim, float damage, bool deathStateChanged) { }
    public virtual void HandleUnitDown(Unit unit) { }
    public virtual void HandleUnitKilled(Unit unit) { }
    public virtual void HandleThrowableExploded(Throwable throwable) { }
    public virtual void HandleThrowableExpired(Throwable throwable) { }
    public virtual void HandleVehicleDamaged(Unit? attacker, Vehicle vehicle, float damage) { }
    public virtual void HandleVehicleDestroyed(Vehicle vehicle) { }
    public virtual void HandleVehicleExpire(Vehicle vehicle) { }
    public virtual void HandleCreatureDamaged(Unit? attacker, Creature creature, float damage) { }
    public virtual void HandleCreatureKilled(Creature creature) { }
    public virtual void HandleCreatureExpire(Creature creature) { }

    // ---------- sounds and marks

    public const float InformativeEffectPlayDist = 90;

    /// Near enough to whom the player watches.
    public bool IsInformativeEffectPlayable(Vector3 position) => false;

    /// Of two with one id, the newer takes the place of the older, which is destroyed.
    private class Entities<T>(Func<T, uint> id, Action<T> destroy) : KeyedCollection<uint, T> where T : class
    {
        protected override uint GetKeyForItem(T item) => id(item);

        public T? Get(uint id) => TryGetValue(id, out var found) ? found : null;

        public T Put(T entity)
        {
            Drop(id(entity));
            Add(entity);
            return entity;
        }

        public void Drop(uint id)
        {
            if (Get(id) is not { } gone) return;
            Remove(gone);
            destroy(gone);
        }

        public void DestroyAll()
        {
            foreach (var entity in this) destroy(entity);
            Clear();
        }
    }
}
