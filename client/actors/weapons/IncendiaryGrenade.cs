namespace Vorrelund;

/// <summary>Sets the ground on fire for a while. Whom it burns, the server tells.</summary>
public class IncendiaryGrenade(Unit thrower, uint id, ItemThrowable item) : Throwable(thrower, id, item)
{
    private readonly float mDuration = CalcDuration(thrower, item);

    public float GetDuration() => mDuration;

    protected override ThrowableVisual CreateVisual() => new IncendiaryGrenadeVisual(this);
    protected override void HandleExploded(Vector3 position) => SetState(State.EFFECT);

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (GetState() == State.EFFECT && GetStateDelta() > mDuration + DestroyDelay) SetState(State.EXPIRE);
    }
}

/// <summary>Its fuse burns while it flies. The fire is lit however far away it is: the player may come there later.</summary>
public class IncendiaryGrenadeVisual(IncendiaryGrenade grenade) : ThrowableVisual(grenade)
{
    public const string BurningSound = "VL_Sound_Grenade_Incendiary_Burning";

    public override void Load()
    {
        base.Load();
        if (mSceneObject?.Search(Defines.ItemDummyNames[(int)ItemDummy.Muzzle]) is { } neck)
            Utility.GetTemplate(AssetBundleNames.Effect, EffectNames.Fuse, neck);
    }

    public override void Explode(Vector3 position)
    {
        base.Explode(position);
        if (mSceneObject == null) return;
        SpawnEffect(EffectNames.IncendiaryExplosion, position);
        var fire = CreateLastingEffect(EffectNames.Fire, position);
        fire.Run(Burn(fire));
        var crackle = Utility.GetAsset<SoundClip>(AssetBundleNames.Sound, BurningSound);
        SoundSystem.Instance.QuickPlay(SoundType.Sound, crackle, position, loop: true, grenade.GetDuration());
    }

    private IEnumerable<float> Burn(Node fire)
    {
        yield return grenade.GetDuration();
        EndLastingEffect(fire);
    }
}
