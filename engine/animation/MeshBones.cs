using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// The bones of a figure that move a skinned mesh, found once by their names. Where one is missing, the bone above it takes its place.
/// </summary>
internal sealed class MeshBones
{
    private readonly Bones mBones;
    private readonly int[] mIndices;
    private readonly Matrix4x4[] mToBone;

    public MeshBones(Rig rig, Bones bones)
    {
        mBones = bones;
        mIndices = new int[rig.Bones.Length];
        mToBone = new Matrix4x4[rig.Bones.Length];
        for (int i = 0; i < mIndices.Length; i++)
        {
            int bone = i;
            int? found = bones.Find(rig.Bones[bone]);
            while (found == null && rig.Above[bone] >= 0)
            {
                bone = rig.Above[bone];
                found = bones.Find(rig.Bones[bone]);
            }
            (mIndices[i], mToBone[i]) = (found ?? -1, rig.ToBone[bone]);
        }
    }

    public void Bend(Span<Matrix4x4> toWorld)
    {
        var bones = mBones.ToWorld;
        for (int i = 0; i < mIndices.Length; i++) toWorld[i] = mToBone[i] * (mIndices[i] < 0 ? mBones.Node.World : bones[mIndices[i]]);
    }
}
