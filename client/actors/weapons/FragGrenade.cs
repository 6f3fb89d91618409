namespace Vorrelund;

/// <summary>Explodes once. What the blast hits, the server tells.</summary>
public class FragGrenade(Unit thrower, uint id, ItemThrowable item) : Throwable(thrower, id, item)
{
    protected override ThrowableVisual CreateVisual() => new FragGrenadeVisual(this);
}

public class FragGrenadeVisual(FragGrenade grenade) : ThrowableVisual(grenade)
{
    public override void Explode(Vector3 position)
    {
        base.Explode(position);
        SpawnEffect(EffectNames.Explosion, position);
    }
}
