using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>One part of a model, with one material.</summary>
public sealed partial class Mesh : Drawable
{
    internal MeshData? Data { get; init; }

    private MeshBones? mMeshBones;

    /// <summary>The figure whose bones move a skinned mesh; null for rigid ones.</summary>
    internal Bones? Bones
    {
        get;
        set => (field, mMeshBones) = (value, null);
    }

    /// <summary>For skinned meshes: from the mesh's own space into the world, one matrix for each bone of Data.Rig.</summary>
    internal void Skin(Span<Matrix4x4> bones)
    {
        if (Data?.Rig == null || Bones == null) return;
        mMeshBones ??= new MeshBones(Data.Rig, Bones);
        mMeshBones.Bend(bones);
    }

    /// <summary>Changing it resets the shader's numbers (see Set) to 0.</summary>
    public string Material
    {
        get;
        set { if (field != value) (field, mSurface, Numbers) = (value, null, default); }
    } = "";

    /// <summary>The flat colour in which it shows through what hides it: people behind walls and trees. Its alpha thins it.</summary>
    public Color? Silhouette { get; set; }

    /// <summary>Shows only the rim of its silhouette: a large one would look like a bush.</summary>
    public bool Outlined { get; set; }
    public Texture? Texture { get; set; }
    public Box Bounds => Data?.Bounds.Moved(Node.World) ?? new Box(Node.Position, Node.Position);

    /// <summary>For clothes: the wearer's bones of the same names move them.</summary>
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
