using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// A mesh on the graphics card.
internal sealed unsafe class GpuMesh
{
    private readonly uint mArray;
    private readonly int mCorners;
    private readonly GpuResource mOnCard;         // only held: it goes when this goes

    public GpuMesh(MeshData data)
    {
        mArray = Rlgl.LoadVertexArray();
        mCorners = data.Triangles.Length;
        Rlgl.EnableVertexArray(mArray);
        uint points, triangles;
        int pointBytes = data.Points.Length * sizeof(Corner), triangleBytes = mCorners * sizeof(ushort);
        fixed (Corner* corners = Pack(data)) points = Rlgl.LoadVertexBuffer(corners, pointBytes, false);
        Attribute(0, 3, Gl.Float, false, 0);
        Attribute(1, 3, Gl.Byte, true, 12);
        Attribute(2, 4, Gl.UnsignedByte, true, 16);
        Attribute(3, 2, Gl.Float, false, 20);
        Attribute(4, 4, Gl.UnsignedByte, false, 28);
        Attribute(5, 4, Gl.UnsignedByte, true, 32);
        fixed (ushort* corners = data.Triangles) triangles = Rlgl.LoadVertexBufferElement(corners, triangleBytes, false);
        uint array = mArray;
        mOnCard = new GpuResource(pointBytes + triangleBytes, () =>
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(points);
            Rlgl.UnloadVertexBuffer(triangles);
        });

        static void Attribute(uint index, int count, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, share, sizeof(Corner), offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    /// Draws as many copies as there are instances from the first one on.
    public void Draw(uint instances, int first, int count)
    {
        Rlgl.EnableVertexArray(mArray);
        Rlgl.EnableVertexBuffer(instances);
        int start = first * sizeof(Instance);
        Attribute(6, 4, Gl.Float, false, start);
        Attribute(7, 4, Gl.Float, false, start + 16);
        Attribute(8, 4, Gl.Float, false, start + 32);
        Attribute(9, 4, Gl.UnsignedByte, true, start + 48);
        Attribute(10, 4, Gl.Float, false, start + 56);
        Attribute(11, 1, Gl.Float, false, start + 52);
        Attribute(12, 4, Gl.UnsignedByte, true, start + 72);
        Attribute(13, 1, Gl.Float, false, start + 76);
        Rlgl.DrawVertexArrayElementsInstanced(0, mCorners, null, count);

        static void Attribute(uint index, int count, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, share, sizeof(Instance), offset);
            Rlgl.EnableVertexAttribute(index);
            Rlgl.SetVertexAttributeDivisor(index, 1);
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    private record struct Corner(Vector3 Point, uint Normal, Color Color, Vector2 TexturePlace, uint Joints, uint Weights);

    private static Corner[] Pack(MeshData data)
    {
        var corners = new Corner[data.Points.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = new Corner(data.Points[i], PackNormal(data.Normals[i]), PackColor(data.Colors[i]), data.TexturePlaces?[i] ?? default,
                Four(data.Joints, i), Four(data.Weights, i));
        }
        return corners;

        static uint Four(byte[]? bytes, int i) => bytes == null ? 0 : BitConverter.ToUInt32(bytes, i * 4);
    }

    private static uint PackNormal(Vector3 normal)
    {
        normal = normal.Normalized * 127;
        return (byte)(sbyte)normal.X | (uint)(byte)(sbyte)normal.Y << 8 | (uint)(byte)(sbyte)normal.Z << 16;
    }

    /// Stores the square root of each linear channel: so 8 bits are enough for dark colours, too.
    private static Color PackColor(Vector4 color)
    {
        return new Color(Root(color.X), Root(color.Y), Root(color.Z), (byte)(Math.Clamp(color.W, 0, 1) * 255 + 0.5f));

        static byte Root(float light) => (byte)(MathF.Sqrt(Math.Clamp(light, 0, 1)) * 255 + 0.5f);
    }
}
