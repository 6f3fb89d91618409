using System.Numerics;

namespace Vorrelund.Engine;

/// One part of a model, with one material.
public sealed partial class Mesh : Drawable
{
    internal MeshData? Data { get; init; }

    private MeshBones? mMeshBones;

    /// The figure whose bones move a skinned mesh; null for rigid ones.
    internal Bones? Bones
    {
        get;
        set => (field, mMeshBones) = (value, null);
    }

    /// For skinned meshes: from the mesh's own space into the world, one matrix for each bone of Data.Rig.
    internal void Skin(Span<Matrix4x4> bones)
    {
        if (Data?.Rig == null || Bones == null) return;
        mMeshBones ??= new MeshBones(Data.Rig, Bones);
        mMeshBones.Bend(bones);
    }

    /// Changing it resets the shader's numbers (see Set) to 0.
    public string Material
    {
        get;
        set { if (field != value) (field, mSurface, Numbers) = (value, null, default); }
    } = "";

    /// The flat colour in which it shows through what hides it: people behind walls and trees. Its alpha thins it.
    public Color? Silhouette { get; set; }

    /// Shows only the rim of its silhouette: a large one would look like a bush.
    public bool Outlined { get; set; }
    public Texture? Texture { get; set; }
    public Box Bounds => Data?.Bounds.Moved(Node.World) ?? new Box(Node.Position, Node.Position);

    /// For clothes: the wearer's bones of the same names move them.
    public void SkinWith(Node figure) => Bones = figure.Find<Bones>();

    internal override Component Copy()
    {
        var copy = Same<Mesh>();
        (copy.mMeshBones, copy.Square, copy.IndexAmongMoved) = (null, null, -1);
        return copy;
    }

    internal override void KeepReferences(Node original, Node copy)
    {
        if (Bones?.Node.Twin(original, copy) is { } twin) SkinWith(twin);
    }
}
