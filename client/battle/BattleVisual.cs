namespace Vorrelund;

/// <summary>What a battle shows besides its units and things. Most modes show nothing more.</summary>
public class BattleVisual
{
    public virtual void Load() { }
    public virtual void Destroy() { }
    public virtual void Update(float deltaTime) { }
}
