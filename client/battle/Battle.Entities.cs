using System.Collections.ObjectModel;

namespace Vorrelund;

// All who fight, and all things that move or lie about, by their ids and in the order in which they came.
public abstract partial class Battle
{
    private readonly Entities<Unit> mUnits = new(unit => unit.GetID(), unit => unit.Destroy());
    private readonly Entities<Player> mPlayers = new(player => player.GetID());
    private readonly Entities<Bot> mBots = new(bot => bot.GetID());
    private readonly Entities<Vehicle> mVehicles = new(vehicle => vehicle.GetID(), vehicle => vehicle.Destroy());
    private readonly Entities<Creature> mCreatures = new(creature => creature.GetID(), creature => creature.Destroy());
    private readonly Entities<Throwable> mThrowables = new(throwable => throwable.GetID(), throwable => throwable.Destroy());

    private Player? mLocalPlayer;

    public IReadOnlyList<Unit> GetUnits() => mUnits;
    public IReadOnlyList<Player> GetPlayers() => mPlayers;
    public IReadOnlyList<Bot> GetBots() => mBots;
    public IReadOnlyList<Vehicle> GetVehicles() => mVehicles;
    public IReadOnlyList<Creature> GetCreatures() => mCreatures;
    public IReadOnlyList<Throwable> GetThrowables() => mThrowables;

    public Unit? GetUnit(uint id) => mUnits.Get(id);
    public Player? GetPlayer(uint id) => mPlayers.Get(id);
    public Player? GetPlayer(DUID duid) => mPlayers.FirstOrDefault(player => player.GetDUID() == duid);
    public Bot? GetBot(uint id) => mBots.Get(id);
    public Vehicle? GetVehicle(uint id) => mVehicles.Get(id);
    public Creature? GetCreature(uint id) => mCreatures.Get(id);
    public Throwable? GetThrowable(uint id) => mThrowables.Get(id);

    public Unit AddUnit(uint id, uint kind, uint skin) => mUnits.Put(new Unit(this, id, kind, skin));

    public Player AddPlayer(uint id, DUID duid)
    {
        var player = mPlayers.Put(new Player(this, id, duid));
        if (duid == LocalPlayer.Instance.GetDUID()) mLocalPlayer = player;
        return player;
    }

    public Bot AddBot(uint id) => mBots.Put(new Bot(this, id));

    /// <summary>Null if the tables do not know its kind.</summary>
    public Vehicle? AddVehicle(uint id, uint kind)
        => VehicleDataManager.Instance.GetData(kind) is { } data && VehicleDataManager.Instance.GetCollisionData(kind) is { } shape
            ? mVehicles.Put(new Vehicle(this, id, data, shape)) : null;

    /// <summary>Null if the tables do not know its kind.</summary>
    public Creature? AddCreature(uint id, uint kind)
        => CreatureDataManager.Instance.GetData(kind) is { } data ? mCreatures.Put(new Creature(this, id, data)) : null;

    /// <summary>Adds what the unit throws out of its hand; null if that cannot be thrown.</summary>
    public Throwable? AddThrowable(Unit thrower, uint id)
        => thrower.GetWeapon() is ItemThrowable item ? mThrowables.Put(Throwable.Create(thrower, id, item)) : null;

    public void RemoveVehicle(uint id) => mVehicles.Drop(id);
    public void RemoveCreature(uint id) => mCreatures.Drop(id);

    // ---------- the local player, and all who take part

    /// <summary>The player of this client; null if the server has not listed him.</summary>
    public Player? GetLocalPlayer() => mLocalPlayer;
    public Unit? GetLocalUnit() => mLocalPlayer?.GetUnit();

    public IEnumerable<Combatant> GetCombatants() => mPlayers.Concat<Combatant>(mBots);
    public int GetNumCombatants() => mPlayers.Count + mBots.Count;
    public int GetNumLoadedCombatants() => mPlayers.Count(player => player.IsLoaded()) + mBots.Count;

    // ---------- teams

    /// <summary>The members of a team, in the order of the units.</summary>
    public IEnumerable<Unit> GetTeamMembers(ushort team) => mUnits.Where(unit => unit.GetTeam() == team);

    public int GetTeamSize(ushort team)
    {
        int size = 0;
        foreach (var unit in mUnits)
            if (unit.GetTeam() == team) size++;
        return size;
    }

    /// <summary>The number of members who are on their feet.</summary>
    public int GetTeamAlives(ushort team) => GetTeamMembers(team).Count(unit => unit.IsAlive());

    /// <summary>The number of members who are not dead.</summary>
    public int GetTeamSurvivors(ushort team) => GetTeamMembers(team).Count(unit => !unit.IsDead());

    /// <summary>The unit's number among its team, from 1.</summary>
    public int GetTeamPosition(Unit unit) => GetTeamMembers(unit.GetTeam()).TakeWhile(member => member != unit).Count() + 1;
    public int GetNumSurvivors() => mUnits.Count(unit => !unit.IsDead());
    public int GetSurvivedTeams() => mUnits.Where(unit => !unit.IsDead()).DistinctBy(unit => unit.GetTeam()).Count();

    /// <summary>The first team with a member who is not dead; 0 if all are.</summary>
    public ushort GetSurvivedTeam() => mUnits.FirstOrDefault(unit => !unit.IsDead())?.GetTeam() ?? 0;

    // ---------- events, to which the modes add their own

    public virtual void HandleUnitMoved(Unit unit) => UpdateUnitTakeShelter(unit);

    // ---------- frames

    /// <summary>Updates everything in the battle, also what is added meanwhile.</summary>
    private void UpdateEntities(float deltaTime)
    {
        for (int i = 0; i < mPlayers.Count; i++) mPlayers[i].Update(deltaTime);
        for (int i = 0; i < mBots.Count; i++) mBots[i].Update(deltaTime);
        for (int i = 0; i < mUnits.Count; i++) mUnits[i].Update(deltaTime);
        UpdateBullets(deltaTime);
        UpdateThrowables(deltaTime);
        for (int i = 0; i < mVehicles.Count; i++) mVehicles[i].Update(deltaTime);
        for (int i = 0; i < mCreatures.Count; i++) mCreatures[i].Update(deltaTime);
        UpdateVisibility();
    }

    private void UpdateThrowables(float deltaTime)
    {
        for (int i = mThrowables.Count - 1; i >= 0; i--)
        {
            var throwable = mThrowables[i];
            if (throwable.IsAlive()) throwable.Update(deltaTime);
            else mThrowables.Drop(throwable.GetID());
        }
    }

    private void DestroyEntities()
    {
        mLoots.DestroyAll();
        mLootRoot?.Destroy();
        mUnits.DestroyAll();
        DestroyBullets();
        mThrowables.DestroyAll();
        mVehicles.DestroyAll();
        mCreatures.DestroyAll();
    }

    /// <summary>Entities by their ids. A new one replaces an older one with the same id, which is destroyed.</summary>
    private class Entities<T>(Func<T, uint> id, Action<T>? destroy = null) : KeyedCollection<uint, T> where T : class
    {
        protected override uint GetKeyForItem(T item) => id(item);

        public T? Get(uint id) => TryGetValue(id, out var found) ? found : null;

        /// <summary>Enumerating them allocates nothing.</summary>
        public new List<T>.Enumerator GetEnumerator() => ((List<T>)Items).GetEnumerator();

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
            destroy?.Invoke(gone);
        }

        public void DestroyAll()
        {
            foreach (var entity in this) destroy?.Invoke(entity);
            Clear();
        }
    }
}
