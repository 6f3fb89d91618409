using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// What differs between the meshes of one draw call: place, tint, and the numbers that the material's shader knows.
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    public Vector4 Row0, Row1, Row2;
    public Color Tint;

    /// Where the rows of its bones begin.
    public float FirstBone;
    public Vector4 Numbers;
    public Color Silhouette;

    /// 1 if the sky features its layer, else 0.
    public float Featured;

    public void StandAt(in Matrix4x4 place)
    {
        Row0 = new Vector4(place.M11, place.M21, place.M31, place.M41);
        Row1 = new Vector4(place.M12, place.M22, place.M32, place.M42);
        Row2 = new Vector4(place.M13, place.M23, place.M33, place.M43);
    }
}
