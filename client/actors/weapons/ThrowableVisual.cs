/*
 * Shows a throwable as a node that chases the position and rotation which the throwable reports.
 * Load makes the node and snaps it into place, Update then closes a share of the gap on each call,
 * and Explode hides it. The node stays null if Load gives up; the other methods that touch it test
 * for that, so PlayExplodeSound and SpawnEffect then do nothing.
 */
namespace Vorrelund;

/// <summary>Follows its throwable so closely that only the jumps of the server's corrections are lost.</summary>
public class ThrowableVisual(Throwable throwable)
{
    /// <summary>
    /// Share of the gap closed per second: a frame of 0.01 s covers 0.3 of what is left.
    /// </summary>
    private const float FollowSpeed = 30;

    protected Node? mSceneObject;

    public virtual void Load()
    {
        if (!StageBattle.IsLoaded() || throwable.GetSkin() is not { } skin) return;
        // A thrower without a skin gets the model for BT_DEFAULT.
        int body = throwable.GetThrower().GetSkin()?.mBodyType ?? (int)BodyType.BT_DEFAULT;
        mSceneObject = Utility.GetTemplate(AssetBundleNames.Item, skin.mModel[body], Scene.World);
        mSceneObject.Layer = RenderLayer.Entity;
        // Without this the model would glide in from where the template appeared.
        SyncImmediately();
    }

    public void Update(float deltaTime)
    {
        if (mSceneObject == null) return;
        // The cap makes frames of 1/30 s or longer land on the target instead of shooting past it.
        float share = Math.Min(deltaTime * FollowSpeed, 1);
        mSceneObject.Position = Vector3.Lerp(mSceneObject.Position, throwable.GetPosition(), share);
        mSceneObject.Rotation = Quaternion.Slerp(mSceneObject.Rotation, throwable.GetRotation(), share);
    }

    public void SyncImmediately()
    {
        mSceneObject?.Position = throwable.GetPosition();
        mSceneObject?.Rotation = throwable.GetRotation();
    }

    public virtual void Destroy() => mSceneObject?.Destroy();

    // ---------- when it goes off

    public virtual void Explode(Vector3 position)
    {
        PlayExplodeSound(position);
        // Only hidden: the node is still not null, so SpawnEffect keeps working after the
        // explosion.
        mSceneObject?.Active = false;
    }

    protected void PlayExplodeSound(Vector3 position)
    {
        if (mSceneObject != null) Battle.PlaySound(throwable.GetData().mExplodeSound, position);
    }

    protected void SpawnEffect(string name, Vector3 position)
    {
        if (mSceneObject != null) throwable.GetThrower().GetBattle().SpawnEffect(name, position, Quaternion.Identity);
    }

    protected Node CreateLastingEffect(string name, Vector3 position)
    {
        var effect = Utility.GetTemplate(AssetBundleNames.Effect, name, null);
        effect.Position = position;
        // Hangs on the battle's effects, not on the throwable's node, so hiding that node leaves
        // it visible. It lasts until EndLastingEffect is called.
        effect.Parent = throwable.GetThrower().GetBattle().GetEffects().GetRoot();
        return effect;
    }

    /// <summary>Ends an effect. What is in the air already fades away.</summary>
    protected static void EndLastingEffect(Node effect)
    {
        foreach (var particles in effect.All<Particles>()) particles.Playing = false;
        effect.DestroyAfter(Defines.BattleEffectDuration);
    }
}
