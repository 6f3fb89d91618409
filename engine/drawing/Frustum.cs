/*
 * Tells whether a sphere or box may be in view, by its distance from six planes taken out of a
 * matrix. Near the corners it can accept what is just outside.
 */
using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>The space that a camera or a lamp's shadow map sees: six planes that look inwards.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 mLeft, mRight, mBottom, mTop, mNear, mFar;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        // The matrix's columns, since vectors multiply from the left. Inside, x lies between -w
        // and w, so w + x is positive right of the left plane.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        mLeft = Plane(w + x);
        mRight = Plane(w - x);
        mBottom = Plane(w + y);
        mTop = Plane(w - y);
        mNear = Plane(w + z);
        mFar = Plane(w - z);
    }

    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        return Vector4.Dot(mLeft, point) > -radius && Vector4.Dot(mRight, point) > -radius
            && Vector4.Dot(mBottom, point) > -radius && Vector4.Dot(mTop, point) > -radius
            && Vector4.Dot(mNear, point) > -radius && Vector4.Dot(mFar, point) > -radius;
    }

    public bool Sees(Box box) => Sees(box.Center, box.Size.Length() / 2);

    /// <summary>
    /// With a normal of length 1, the dot product is a distance that can be compared with a radius.
    /// </summary>
    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
