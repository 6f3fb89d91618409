using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>The points of one part of a model, in the game's own left-handed world. Copies of a mesh share it.</summary>
internal sealed class MeshData
{
    public required Vector3[] Positions;
    public required Vector3[] Normals;

    /// <summary>
    /// Linear light, with the shade baked in; W: how much of the mesh's tint the point takes. Floats, because dark colours need more than 8 bits.
    /// </summary>
    public required Vector4[] Colors;
    public Vector2[]? TextureCoordinates;

    /// <summary>Three indices for each triangle, clockwise seen from outside. At most 65,535 points.</summary>
    public required ushort[] Triangles
    {
        get;
        set
        {
            field = value;
            TriangleCount = value.Length / 3;
        }
    }

    public int TriangleCount { get; private set; }

    /// <summary>For skinned meshes: four indices into Rig.Bones for each point, and their shares of 255.</summary>
    public byte[]? Joints, Weights;
    public Rig? Rig;

    public Box Bounds;

    /// <summary>
    /// The same shape with fewer triangles, for when it is small in the picture. Null while it is being made, and where there is little to spare.
    /// </summary>
    public MeshData? Coarser
    {
        get
        {
            if (TriangleCount < FewestTriangles) return null;
            mCoarser ??= Task.Run(() => MeshReducer.Reduce(this, 0.4f));
            return mCoarser.IsCompletedSuccessfully && mCoarser.Result.TriangleCount < TriangleCount * 0.8f ? mCoarser.Result : null;
        }
    }

    private const int FewestTriangles = 60;
    private Task<MeshData>? mCoarser;

    /// <summary>Its copy on the GPU, made when it is first drawn.</summary>
    public GpuMesh? OnGpu;

    /// <summary>The draw calls for it, while a draw list is being made.</summary>
    public Batch? Batches;
}

/// <summary>Which bones move a mesh, how the mesh leads into each one's space, and which bone stands above it (-1: none).</summary>
internal sealed record Rig(string[] Bones, Matrix4x4[] ToBone, int[] Above);
