/*
 * Collects the matrices in one array during a frame and sends them to the graphics card together:
 * Clear, then GetFirstRow for each mesh, then Upload. A rig and figure that come again get their
 * earlier place, so their bones are computed and stored once.
 */
using System.Numerics;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>The bone matrices of all figures of a frame, three rows for each, in one texture that the shaders read.</summary>
internal sealed unsafe class BoneRows
{
    private const int Width = 1024;

    private readonly Dictionary<(Rig, Bones), int> mKnown = [];
    private Matrix4x4[] mBones = [];
    private Vector4[] mRows = new Vector4[Width * 16];
    private int mCount;
    private uint mTexture;
    private int mHeight;

    public void Clear()
    {
        mKnown.Clear();
        mCount = 0;
    }

    /// <summary>Where the rows of a skinned mesh begin. Parts of one figure share them.</summary>
    public int GetFirstRow(Mesh mesh, Rig rig, Bones figure)
    {
        if (mKnown.TryGetValue((rig, figure), out int row)) return row;
        int bones = rig.Bones.Length;
        if (mBones.Length < bones) mBones = new Matrix4x4[bones];
        mesh.Skin(mBones);
        if (mCount + bones * 3 > mRows.Length) Array.Resize(ref mRows, mRows.Length * 2);
        row = mKnown[(rig, figure)] = mCount;
        for (int i = 0; i < bones; i++)
        {
            ref readonly var bone = ref mBones[i];
            // Each vector is a column of the matrix, so its dot product with (x, y, z, 1) gives
            // one coordinate. The fourth column is left out, as it is 0, 0, 0, 1 without
            // perspective.
            mRows[mCount++] = new Vector4(bone.M11, bone.M21, bone.M31, bone.M41);
            mRows[mCount++] = new Vector4(bone.M12, bone.M22, bone.M32, bone.M42);
            mRows[mCount++] = new Vector4(bone.M13, bone.M23, bone.M33, bone.M43);
        }
        return row;
    }

    public void Upload()
    {
        // Rounds up to whole lines of the texture: 1025 rows use 2.
        int height = mRows.Length / Width, used = (mCount + Width - 1) / Width;
        if (mHeight != height)
        {
            if (mTexture != 0) Rlgl.UnloadTexture(mTexture);
            mHeight = height;
            mTexture = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR32G32B32A32, 1);
        }
        if (used == 0) return;
        fixed (Vector4* rows = mRows) Rlgl.UpdateTexture(mTexture, 0, 0, Width, used, PixelFormat.UncompressedR32G32B32A32, rows);
    }

    /// <summary>
    /// Read it after Upload, which makes a new texture when the array has grown.
    /// </summary>
    public uint Texture => mTexture;
}
