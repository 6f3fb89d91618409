namespace Vorrelund;

/// <summary>The tracer of a bullet, or a rocket with its flame. It follows one step behind, and shows once it is clear of the muzzle.</summary>
public class BulletVisual(Bullet bullet)
{
    public const string BulletModel = "VL_Effect_Missle_Pistol", BulletTrailerModel = "VL_Effect_Missle_SniperRifle_98K";
    public const string RocketEffect = "VL_Effect_Missle_RPG", ExplosionSound = "VL_Sound_Grenade_Frag_Explode";

    private Node? mSceneObject, mTrailerModel;

    private static TemplatePool Pool => ResourceManager.Instance.mPool;

    public void Load()
    {
        if (!StageBattle.IsLoaded()) return;
        var parent = bullet.GetShooter().GetBattle().GetEffects().GetRoot();
        mSceneObject = bullet.GetData().mExplosive ? MakeRocket(parent) : Pool.GetTemplate(BulletModel, parent);
        mSceneObject?.Active = false;
        mSceneObject?.Rotation = Quaternion.Towards(bullet.GetDirection());
        SyncImmediately();
    }

    private Node MakeRocket(Node parent)
    {
        var rocket = new Node("Rocket", parent) { Active = false };
        if (AmmunitionDataManager.Instance.GetData(bullet.GetData().mAmmunition) is { } ammunition)
            Utility.GetTemplate(AssetBundleNames.Item, ammunition.mModel, rocket);
        Utility.GetTemplate(AssetBundleNames.Effect, RocketEffect, rocket);
        return rocket;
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

    /// <summary>Returns the models to their pool. A trail forgets its old way when it is used again.</summary>
    public void Destroy()
    {
        Pool.ReturnTemplate(BulletTrailerModel, mTrailerModel);
        if (bullet.GetData().mExplosive) mSceneObject?.Destroy();
        else Pool.ReturnTemplate(BulletModel, mSceneObject);
        (mSceneObject, mTrailerModel) = (null, null);
    }
}
