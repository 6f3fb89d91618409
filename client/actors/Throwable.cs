namespace Vorrelund;

public class Throwable(Unit thrower, uint id, ItemThrowable item)
{
    public enum State { SPAWN, EXPLODE, EFFECT, EXPIRE }

    public Unit GetThrower() => thrower;
    public uint GetID() => id;
    public ThrowableData GetData() => item.GetData();
    public State GetState() => default;
    public bool IsAlive() => GetState() != State.EXPIRE;
    public Vector3 GetPosition() => default;
    public ThrowableVisual GetVisual() => null!;

    public void Load() { }
    public void ReadStatus(NetReader br) { }
    public void Toss() { }
    public virtual void Update(float deltaTime) { }
    public virtual void Explode(Vector3 position) { }
    public virtual void Destroy() { }
}
