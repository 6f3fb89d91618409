using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>What differs between the meshes of one draw call: transform, tint, and the numbers that the material's shader knows.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    public Vector4 Row0, Row1, Row2;
    public Color Tint;

    /// <summary>Where the rows of its bones begin.</summary>
    public float FirstBone;
    public Vector4 Numbers;
    public Color Silhouette;

    /// <summary>1 if the sky features its layer, else 0.</summary>
    public float Featured;

    public void SetTransform(in Matrix4x4 transform)
    {
        Row0 = new Vector4(transform.M11, transform.M21, transform.M31, transform.M41);
        Row1 = new Vector4(transform.M12, transform.M22, transform.M32, transform.M42);
        Row2 = new Vector4(transform.M13, transform.M23, transform.M33, transform.M43);
    }
}
