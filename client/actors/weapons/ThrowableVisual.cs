namespace Vorrelund;

/// Follows its throwable so closely that only the jumps of the server's corrections are lost.
public class ThrowableVisual(Throwable throwable)
{
    private const float FollowSpeed = 30;

    private Node? mSceneObject;

    public void Load()
    {
        if (!StageBattle.IsLoaded() || throwable.GetSkin() is not { } skin) return;
        int body = throwable.GetThrower().GetSkin()?.mBodyType ?? (int)BodyType.BT_DEFAULT;
        mSceneObject = Utility.GetTemplate(AssetBundleNames.Item, skin.mModel[body], Scene.World);
        mSceneObject.Layer = RenderLayer.Entity;
        SyncImmediately();
    }

    public void Update(float deltaTime)
    {
        if (mSceneObject == null) return;
        float share = Math.Min(deltaTime * FollowSpeed, 1);
        mSceneObject.Position = Vector3.Lerp(mSceneObject.Position, throwable.GetPosition(), share);
        mSceneObject.Rotation = Quaternion.Slerp(mSceneObject.Rotation, throwable.GetRotation(), share);
    }

    public void SyncImmediately()
    {
        mSceneObject?.Position = throwable.GetPosition();
        mSceneObject?.Rotation = throwable.GetRotation();
    }

    public void Destroy() => mSceneObject?.Destroy();
}
