using System.Numerics;

namespace Vorrelund.Engine;

/// The nodes that bend a mesh, found once by their names. Where one is missing, the bone above it takes its place.
internal sealed class Bones
{
    private readonly Node[] mNodes;
    private readonly Matrix4x4[] mToBone;

    public Bones(Skin skin, Node skeleton)
    {
        mNodes = new Node[skin.Bones.Length];
        mToBone = new Matrix4x4[skin.Bones.Length];
        for (int i = 0; i < mNodes.Length; i++)
        {
            int bone = i;
            Node? node = skeleton.Search(skin.Bones[bone]);
            while (node == null && skin.Above[bone] >= 0) node = skeleton.Search(skin.Bones[bone = skin.Above[bone]]);
            (mNodes[i], mToBone[i]) = (node ?? skeleton, skin.ToBone[bone]);
        }
    }

    public void Bend(Span<Matrix4x4> toWorld)
    {
        for (int i = 0; i < mNodes.Length; i++) toWorld[i] = mToBone[i] * mNodes[i].World;
    }
}
