using System.Numerics;

namespace Vorrelund.Engine;

// What the renderer needs to know of a mesh.
public sealed partial class Mesh
{
    /// <summary>
    /// A mesh's area counts as at least this share of its squared diagonal, so that thin things such as wires are not culled as too small.
    /// </summary>
    private const float ThinnestSide = 0.05f;

    private Surface? mSurface;

    internal Surface Surface => mSurface ??= Surface.Of(Material);
    internal Vector4 Numbers { get; private set; }

    /// <summary>The square that holds it; kept by the scenery.</summary>
    internal Scenery.Square? Square { get; set; }
    internal int IndexInSquare { get; set; }

    /// <summary>Its index among the meshes that wait to be measured anew; -1 if it does not.</summary>
    internal int IndexAmongMoved { get; set; } = -1;

    /// <summary>Its bounding sphere, its layer and its node's opacity, as last measured. While it is hidden they are out of date.</summary>
    internal Vector3 Center { get; private set; }
    internal float Radius { get; private set; }
    internal uint SeenLayer { get; private set; }
    internal float SeenOpacity { get; private set; }

    /// <summary>The area of the largest side of a box around it.</summary>
    internal float Area { get; private set; }

    /// <summary>A number that the material's shader knows by name.</summary>
    public void Set(string name, float value)
    {
        int index = Array.IndexOf(Surface.Numbers, name);
        if (index < 0) Log.Once($"The material \"{Material}\" has no number \"{name}\"");
        else Numbers = Numbers.WithElement(index, value);
    }

    /// <summary>False for what is hidden: nobody needs to know where that is.</summary>
    internal bool Measure()
    {
        SeenOpacity = Node.OpacityInScene;
        if (SeenOpacity == 0) return false;
        var box = Bounds;
        Center = box.Center;
        Radius = box.Size.Length() / 2 * (Data?.Rig == null ? 1 : 1.3f);       // bones reach beyond the shape at rest
        SeenLayer = Node.Layer;
        var (size, scale) = (Data!.Bounds.Size, Node.WorldScale.X);
        float side = MathF.Max(size.X * size.Y, MathF.Max(size.Y * size.Z, size.Z * size.X));
        Area = MathF.Max(side, size.LengthSquared() * ThinnestSide) * scale * scale;
        return true;
    }

    internal override void OnStarted() => Game.Current.Single<Scenery>().Add(this);

    internal override void OnMoved()
    {
        if (Running) Game.Current.Single<Scenery>().Add(this);
    }

    protected override void OnStopped() => Game.Current.Single<Scenery>().Remove(this);
}
