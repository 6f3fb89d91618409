namespace Vorrelund;

public class CreatureVisual(Creature creature)
{
    public void Load() { }
    public void SyncImmediately() { }
    public Vector3 GetPosition() => creature.GetPosition();
    public void Destroy() { }
}
