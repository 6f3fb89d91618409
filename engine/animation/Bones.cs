using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>
/// The bones of a figure, those above first. They are plain numbers, since most of them carry nothing:
/// only the few that somebody asks for by name, to hang a gun or a hat on them, get a node that follows them.
/// </summary>
internal sealed class Bones : Component
{
    private Bone[] mBones;
    private Matrix4x4[] mToWorld;
    private List<(int Bone, Node Node)> mFollowers = [];
    private bool mMoved = true;

    public Bones(Bone[] bones)
    {
        mBones = bones;
        mToWorld = new Matrix4x4[bones.Length];
    }

    /// <summary>Call PlaceFollowers after changing any.</summary>
    public ref Bone this[int index] => ref mBones[index];

    /// <summary>The index of the bone with this name, upper and lower case alike.</summary>
    public int? Find(string name)
    {
        for (int i = 0; i < mBones.Length; i++)
            if (name.Equals(mBones[i].Name, StringComparison.OrdinalIgnoreCase)) return i;
        return null;
    }

    /// <summary>One matrix for each bone, from its space into the world.</summary>
    public ReadOnlySpan<Matrix4x4> ToWorld
    {
        get
        {
            if (!mMoved) return mToWorld;
            var figure = Node.World;
            for (int i = 0; i < mBones.Length; i++)
            {
                int above = mBones[i].Above;
                mToWorld[i] = mBones[i].ToAbove * (above < 0 ? figure : mToWorld[above]);
            }
            mMoved = false;
            return mToWorld;
        }
    }

    internal override void OnMoved() => mMoved = true;

    // ---------- nodes that follow

    /// <summary>A node that follows the bone, made when first asked for. It hangs under the figure's node, whatever bones lie between.</summary>
    public Node NodeAt(int bone)
    {
        foreach (var follower in mFollowers)
            if (follower.Bone == bone && !follower.Node.Destroyed) return follower.Node;
        var node = new Node(mBones[bone].Name, Node);
        Place(node, bone);
        mFollowers.Add((bone, node));
        return node;
    }

    /// <summary>Moves the nodes that follow bones, after these have changed.</summary>
    public void PlaceFollowers()
    {
        mMoved = true;
        foreach (var (bone, node) in mFollowers) Place(node, bone);
    }

    private void Place(Node node, int index)
    {
        var (position, rotation, size) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        for (; index >= 0; index = mBones[index].Above)
        {
            ref readonly var bone = ref mBones[index];
            position = bone.Position + Vector3.Transform(position * bone.Size, bone.Rotation);
            rotation = bone.Rotation * rotation;
            size *= bone.Size;
        }
        (node.LocalPosition, node.LocalRotation, node.Scale) = (position, rotation, size);
    }

    // ---------- copies

    internal override Component Copy()
    {
        var copy = Same<Bones>();
        copy.mBones = [.. mBones];
        copy.mToWorld = new Matrix4x4[mBones.Length];
        copy.mMoved = true;
        copy.mFollowers = mFollowers.FindAll(follower => !follower.Node.Destroyed);
        return copy;
    }

    internal override void KeepReferences(Node original, Node copy)
    {
        for (int i = 0; i < mFollowers.Count; i++)
            mFollowers[i] = mFollowers[i] with { Node = mFollowers[i].Node.Twin(original, copy)! };
    }
}
