using System.Numerics;

namespace Vorrelund.Engine;

/// The bones of a skinned mesh, found once by their names. Where one is missing, the bone above it takes its place.
internal sealed class Bones
{
    private readonly Node[] mNodes;
    private readonly Matrix4x4[] mToBone;

    public Bones(Rig rig, Node skeleton)
    {
        mNodes = new Node[rig.Bones.Length];
        mToBone = new Matrix4x4[rig.Bones.Length];
        for (int i = 0; i < mNodes.Length; i++)
        {
            int bone = i;
            Node? node = skeleton.Search(rig.Bones[bone]);
            while (node == null && rig.Above[bone] >= 0) node = skeleton.Search(rig.Bones[bone = rig.Above[bone]]);
            (mNodes[i], mToBone[i]) = (node ?? skeleton, rig.ToBone[bone]);
        }
    }

    public void Bend(Span<Matrix4x4> toWorld)
    {
        for (int i = 0; i < mNodes.Length; i++) toWorld[i] = mToBone[i] * mNodes[i].World;
    }
}
