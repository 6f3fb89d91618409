using System.Numerics;

namespace Vorrelund.Engine;

/// One part of a model, with one material.
public sealed partial class Mesh : Drawable
{
    internal MeshData? Data { get; init; }

    private Bones? mBones;

    /// Where the bones of Data.Rig are found by name; null for stiff parts.
    internal Node? Skeleton
    {
        get;
        set => (field, mBones) = (value, null);
    }

    /// For bent meshes: from the mesh's own space into the world, one matrix for each bone of Data.Rig.
    internal void Bend(Span<Matrix4x4> bones)
    {
        if (Data?.Rig == null || Skeleton == null) return;
        mBones ??= new Bones(Data.Rig, Skeleton);
        mBones.Bend(bones);
    }

    /// Changing it resets the shader's numbers (see Set) to 0.
    public string Material
    {
        get;
        set { if (field != value) (field, mSurface, Numbers) = (value, null, default); }
    } = "";

    /// Where something stands before it, it shows in this flat colour: people behind walls and trees. Its alpha thins it.
    public Color? Silhouette { get; set; }
    public Picture? Picture { get; set; }
    public Box Bounds => Data?.Bounds.Moved(Node.World) ?? new Box(Node.Position, Node.Position);

    /// For clothes: skins the mesh with the bones of the same names under that node.
    public void BendWith(Node skeleton) => Skeleton = skeleton;

    internal override Component Copy()
    {
        var copy = Same<Mesh>();
        (copy.mBones, copy.Square) = (null, null);
        return copy;
    }

    internal override void KeepReferences(Node original, Node copy)
    {
        if (Skeleton?.Twin(original, copy) is { } twin) Skeleton = twin;
    }
}
