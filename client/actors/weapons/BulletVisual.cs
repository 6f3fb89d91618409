namespace Vorrelund;

/// The tracer of a bullet, or a rocket with its flame. It follows one step behind, and shows once it is clear of the muzzle.
public class BulletVisual(Bullet bullet)
{
    public const string BulletModel = "VL_Effect_Missle_Pistol", BulletTrailerModel = "VL_Effect_Missle_SniperRifle_98K";
    public const string RocketEffect = "VL_Effect_Missle_RPG", ExplosionSound = "VL_Sound_Grenade_Frag_Explode";

    private Node? mSceneObject, mBulletModel, mTrailerModel;

    private static TemplatePool Pool => ResourceManager.Instance.mPool;

    public void Load()
    {
        if (!StageBattle.IsLoaded()) return;
        mSceneObject = new Node("BulletVisual", null) { Rotation = Quaternion.Towards(bullet.GetDirection()), Active = false };
        mSceneObject.Parent = bullet.GetShooter().GetBattle().GetEffects().GetRoot();
        SyncImmediately();
        if (bullet.GetData().mExplosive) LoadRocket(mSceneObject);
        else mBulletModel = Pool.GetTemplate(BulletModel, mSceneObject);
    }

    private void LoadRocket(Node parent)
    {
        if (AmmunitionDataManager.Instance.GetData(bullet.GetData().mAmmunition) is { } rocket)
            Utility.GetTemplate(AssetBundleNames.Item, rocket.mModel, parent);
        Utility.GetTemplate(AssetBundleNames.Effect, RocketEffect, parent);
    }

    public void Update()
    {
        if (mSceneObject == null) return;
        var gun = bullet.GetData();
        if (Vector3.Distance(mSceneObject.Position, bullet.GetLastPosition()) > gun.mMissileUpdateDistance) SyncImmediately();
        if (mSceneObject.Active || Vector3.Distance(mSceneObject.Position, bullet.GetFirePosition()) <= gun.mMissileStartDistance) return;

        mSceneObject.Active = true;
        if ((GunType)gun.mSubType is GunType.GT_SHOTGUN or GunType.GT_RPG) return;
        if (PlayerSettingManager.IsSettingEnabled(PlayerSettingManager.HighEffect))
            mTrailerModel = Pool.GetTemplate(BulletTrailerModel, mSceneObject);
    }

    public void SyncImmediately() => mSceneObject?.Position = bullet.GetLastPosition();

    public void Explode(Vector3 position)
    {
        if (mSceneObject == null) return;
        mSceneObject.Active = false;
        bullet.GetShooter().GetBattle().SpawnEffect(EffectNames.Explosion, position, Quaternion.Identity);
        Battle.PlaySound(ExplosionSound, position);
    }

    /// In the pool a trail sleeps, and it forgets its way when it wakes.
    public void Destroy()
    {
        Pool.ReturnTemplate(BulletModel, mBulletModel);
        Pool.ReturnTemplate(BulletTrailerModel, mTrailerModel);
        (mBulletModel, mTrailerModel) = (null, null);
        mSceneObject?.Destroy();
    }
}
