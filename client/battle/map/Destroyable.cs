namespace Vorrelund;

/// <summary>A thing of the map that takes damage. The server tells how much, and what was hit.</summary>
public abstract class Destroyable(DestroyableMarker marker)
{
    public const float BulletHitForce = 300, ExplosionHitForce = 500;

    private float mHealth = marker.health;
    private bool mAlive = true;

    public bool HasFlag(ObstacleFlags flag) => (marker.flags & flag) != 0;
    public bool IsAlive() => mAlive;
    public float GetHealth() => mHealth;

    public void TakeDamage(float damage)
    {
        mHealth = MathF.Max(0, mHealth - damage);
        if (mHealth <= 0) SetDeath();
    }

    /// <summary>Breaks the thing, unless it is broken already.</summary>
    public void SetDeath()
    {
        if (!mAlive) return;
        mAlive = false;
        HandleDeath();
    }

    /// <summary>Called after the damage: the hit that breaks the thing also pushes what is left.</summary>
    public virtual void HitByBullet(Unit attacker, Vector3 point) { }
    public virtual void HitByExplosion(Vector3 point, float range) { }
    protected virtual void HandleDeath() { }
}
