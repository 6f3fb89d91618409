namespace Vorrelund;

public class Bullet(Unit shooter, uint id)
{
    public enum State { SPAWN, EXPLODE, EXPIRE }

    public Unit GetShooter() => shooter;
    public uint GetID() => id;
    public bool IsAlive() => GetState() != State.EXPIRE;
    public State GetState() => default;
    public GunData GetData() => null!;
    public void Update(float deltaTime) { }
    public void Destroy() { }
}
