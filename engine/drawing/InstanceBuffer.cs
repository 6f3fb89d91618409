using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>The instances of all that a camera draws, sent to the GPU in one piece.</summary>
internal sealed unsafe class InstanceBuffer
{
    private uint mArray, mBuffer;
    private Instance[] mInstances = new Instance[1024];
    private uint mFeatured;

    /// <summary>How many triangles are handed over at once without a GPU: other processors fill them while this one goes on.</summary>
    private const int Portion = 20_000;
    private int mWaiting;

    public int Count { get; private set; }
    public void Clear(uint featuredLayers) => (Count, mFeatured) = (0, featuredLayers);

    public void Add(Mesh mesh, float opacity, BoneRows bones)
    {
        if (Count == mInstances.Length) Array.Resize(ref mInstances, Count * 2);
        ref var instance = ref mInstances[Count++];
        instance.SetTransform(mesh.Node.World);
        instance.Tint = mesh.Color with { A = (byte)(opacity * 255 + 0.5f) };
        instance.Numbers = mesh.Numbers;
        instance.Silhouette = mesh.Silhouette ?? Color.Clear;
        instance.Featured = (mesh.SeenLayer & mFeatured) != 0 ? 1 : 0;
        instance.FirstBone = mesh is { Data.Rig: { } rig, Bones: { } figure } ? bones.GetFirstRow(mesh, rig, figure) : 0;
    }

    /// <summary>Uploads into new storage each time: the GPU may still be reading the old one.</summary>
    public void Upload()
    {
        if (mBuffer == 0)
        {
            mArray = GpuMesh.MakeArray();
            mBuffer = Rlgl.LoadVertexBuffer(null, sizeof(Instance), true);
        }
        Rlgl.EnableVertexBuffer(mBuffer);
        fixed (Instance* first = mInstances) Gl.BufferData(Gl.ArrayBuffer, Count * sizeof(Instance), first, Gl.StreamDraw);
    }

    public void Draw(MeshData data, int first, int count)
    {
        Rlgl.EnableVertexArray(mArray);
        (data.OnGpu ??= new GpuMesh(data)).Draw(mBuffer, first, count);
        mWaiting += data.TriangleCount * count;
        if (!Gl.IsSoftware || mWaiting < Portion) return;
        Gl.Flush();
        mWaiting = 0;
    }
}
