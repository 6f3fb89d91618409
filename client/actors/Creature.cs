namespace Vorrelund;

public class Creature(Battle battle, uint id, uint kind)
{
    public enum DeathState { NONE, ALIVE, DEAD, EXPIRE }

    public Battle GetBattle() => battle;
    public uint GetID() => id;
    public CreatureData? GetData() => CreatureDataManager.Instance.GetData(kind);
    public DeathState GetDeathState() => DeathState.ALIVE;
    public bool IsAlive() => GetDeathState() == DeathState.ALIVE;
    public bool IsHostile(Unit unit) => true;
    public bool IsFriendly(Unit unit) => false;
    public Vector3 GetPosition() => default;
    public Quaternion GetRotation() => Quaternion.Identity;
    public CreatureVisual GetVisual() => null!;

    public void ReadStats(NetReader br) { }
    public void ReadStatus(NetReader br, bool rotation) { }
    public void SetTarget(Unit? target) { }
    public void SetPathCorner(int corner) { }
    public void Load() { }
    public void Update(float deltaTime) { }
    public void Destroy() { }
    public void HandleUnitMoved(Unit unit) { }
    public void HandleUnitDown(Unit unit) { }
    public void HandleUnitKilled(Unit unit) { }
}
