using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>A mesh on the GPU.</summary>
internal sealed unsafe class GpuMesh
{
    private const uint FirstOfInstance = 6, Attributes = 14;

    private readonly uint mVertexBuffer, mIndexBuffer;
    private readonly int mIndexCount;
    private readonly GpuResource mOnGpu;         // held only so that both are collected together

    public GpuMesh(MeshData data)
    {
        mIndexCount = data.Triangles.Length;
        uint points, triangles;
        int pointBytes = data.Positions.Length * sizeof(Vertex), triangleBytes = mIndexCount * sizeof(ushort);
        fixed (Vertex* vertices = Pack(data)) points = mVertexBuffer = Rlgl.LoadVertexBuffer(vertices, pointBytes, false);
        fixed (ushort* indices = data.Triangles) triangles = mIndexBuffer = Rlgl.LoadVertexBufferElement(indices, triangleBytes, false);
        mOnGpu = new GpuResource(pointBytes + triangleBytes, () =>
        {
            Rlgl.UnloadVertexBuffer(points);
            Rlgl.UnloadVertexBuffer(triangles);
        });
    }

    /// <summary>
    /// One vertex array serves all meshes. Mesa lays out a new array differently from a much used one, and compiles each shader for both:
    /// with an array for each mesh, frames stood still in the middle of a fight.
    /// </summary>
    public static uint MakeArray()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        for (uint index = 0; index < Attributes; index++)
        {
            Rlgl.EnableVertexAttribute(index);
            if (index >= FirstOfInstance) Rlgl.SetVertexAttributeDivisor(index, 1);
        }
        return array;
    }

    /// <summary>Draws as many copies as there are instances from the first one on. The array of MakeArray must be enabled.</summary>
    public void Draw(uint instances, int first, int count)
    {
        Rlgl.EnableVertexBufferElement(mIndexBuffer);
        Rlgl.EnableVertexBuffer(mVertexBuffer);
        OfVertex(0, 3, Gl.Float, false, 0);
        OfVertex(1, 3, Gl.Byte, true, 12);
        OfVertex(2, 4, Gl.UnsignedByte, true, 16);
        OfVertex(3, 2, Gl.Float, false, 20);
        OfVertex(4, 4, Gl.UnsignedByte, false, 28);
        OfVertex(5, 4, Gl.UnsignedByte, true, 32);
        Rlgl.EnableVertexBuffer(instances);
        OfInstance(6, 4, Gl.Float, false, 0);
        OfInstance(7, 4, Gl.Float, false, 16);
        OfInstance(8, 4, Gl.Float, false, 32);
        OfInstance(9, 4, Gl.UnsignedByte, true, 48);
        OfInstance(10, 4, Gl.Float, false, 56);
        OfInstance(11, 1, Gl.Float, false, 52);
        OfInstance(12, 4, Gl.UnsignedByte, true, 72);
        OfInstance(13, 1, Gl.Float, false, 76);
        Rlgl.DrawVertexArrayElementsInstanced(0, mIndexCount, null, count);

        static void OfVertex(uint index, int numbers, int type, bool share, int offset)
            => Gl.VertexAttribute(index, numbers, type, share ? (byte)1 : (byte)0, sizeof(Vertex), offset);
        void OfInstance(uint index, int numbers, int type, bool share, int offset)
            => Gl.VertexAttribute(index, numbers, type, share ? (byte)1 : (byte)0, sizeof(Instance), first * sizeof(Instance) + offset);
    }

    [StructLayout(LayoutKind.Sequential)]
    private record struct Vertex(Vector3 Position, uint Normal, Color Color, Vector2 TextureCoordinate, uint Joints, uint Weights);

    private static Vertex[] Pack(MeshData data)
    {
        var vertices = new Vertex[data.Positions.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i]
                = new Vertex(data.Positions[i], PackNormal(data.Normals[i]), PackColor(data.Colors[i]), data.TextureCoordinates?[i] ?? default,
                Four(data.Joints, i), Four(data.Weights, i));
        }
        return vertices;

        static uint Four(byte[]? bytes, int i) => bytes == null ? 0 : BitConverter.ToUInt32(bytes, i * 4);
    }

    private static uint PackNormal(Vector3 normal)
    {
        normal = normal.Normalized * 127;
        return (byte)(sbyte)normal.X | (uint)(byte)(sbyte)normal.Y << 8 | (uint)(byte)(sbyte)normal.Z << 16;
    }

    /// <summary>Stores the square root of each linear channel: so 8 bits are enough for dark colours, too.</summary>
    private static Color PackColor(Vector4 color)
    {
        return new Color(Root(color.X), Root(color.Y), Root(color.Z), (byte)(Math.Clamp(color.W, 0, 1) * 255 + 0.5f));

        static byte Root(float light) => (byte)(MathF.Sqrt(Math.Clamp(light, 0, 1)) * 255 + 0.5f);
    }
}
