namespace Vorrelund;

/// <summary>The model of an item that somebody carries or wears.</summary>
public class UnitSwitchableSubEntity
{
    private readonly Node mAttachPoint;
    private readonly SkinData mSkin;
    private readonly BodyType mBody;
    private readonly Node mEntity;

    /// <summary>Parts of it that hang on bones of the wearer.</summary>
    private readonly List<Node> mDivisions = [];

    /// <summary>Loads the model and puts this point of it onto the attach point.</summary>
    public UnitSwitchableSubEntity(Node attachPoint, SkinData skin, BodyType body, ItemDummy dummy)
    {
        (mAttachPoint, mSkin, mBody) = (attachPoint, skin, body);
        mEntity = Utility.GetTemplate(AssetBundleNames.Item, skin.mModel[(int)body], attachPoint);
        if (mEntity.Find(Defines.ItemDummyNames[(int)dummy]) is { } point) Align(mEntity, point);
    }

    public SkinData GetSkin() => mSkin;
    public Node GetEntity() => mEntity;

    public bool IsMatch(Node attachPoint, SkinData skin, BodyType body) => mAttachPoint == attachPoint && mSkin == skin && mBody == body;

    /// <summary>Clothes move with the body: they bend with the bones of the same names.</summary>
    public void Wear(Node body)
    {
        foreach (var mesh in mEntity.All<Mesh>()) mesh.SkinWith(body);
        foreach (var part in mEntity.All<SkinnedSubMeshMarker>().Select(marker => marker.Node).ToArray())
        {
            if (part == mEntity || body.Search(part.Parent!.Name) is not { } bone) continue;
            part.Parent = bone;
            mDivisions.Add(part);
        }
    }

    public void SetVisible(bool visible)
    {
        foreach (var part in mDivisions.Prepend(mEntity)) part.Opacity = visible ? 1 : 0;
    }

    public void Destroy()
    {
        foreach (var part in mDivisions.Prepend(mEntity)) part.Destroy();
    }

    /// <summary>Moves the model so that the point, a child of it, comes to lie where the model's origin was.</summary>
    internal static void Align(Node model, Node point)
    {
        model.LocalRotation = Quaternion.Inverse(point.LocalRotation);
        model.LocalPosition = Vector3.Transform(-point.LocalPosition, model.LocalRotation);
    }
}
