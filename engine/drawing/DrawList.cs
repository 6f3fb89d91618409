using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>
/// What a camera or a shadow map sees. Solid meshes of one kind become one draw call; what shines through is drawn one by one, far to near.
/// </summary>
internal sealed class DrawList(InstanceBuffer instances, BoneRows bones)
{
    private readonly Stack<Batch> mSpare = new();

    private Vector3 mEye;
    private float mUnit;
    private Detail mDetail;

    public readonly List<Batch> Batches = [];
    public readonly List<Transparent> Transparents = [];

    /// <summary>Empties the list for another view. unit: how many pixels a unit is long at a distance of 1.</summary>
    public void Begin(Vector3 eye, float unit, Detail detail)
    {
        (mEye, mUnit, mDetail) = (eye, unit, detail);
        foreach (var batch in Batches)
        {
            batch.Forget();
            mSpare.Push(batch);
        }
        Batches.Clear();
        Transparents.Clear();
    }

    /// <summary>How many pixels something of this area covers. With fewer than FewestPixels it is not worth drawing.</summary>
    public float PixelsOf(Vector3 center, float area) => area * mUnit * mUnit / Vector3.DistanceSquared(center, mEye);

    public float FewestPixels => mDetail.Thing;

    public void Add(Mesh mesh, float pixels)
    {
        if (mesh.Surface.OnlyFine && !RenderQuality.Now.Fine) return;
        float opacity = OpacityOf(mesh);
        if (opacity <= 0) return;

        // No more triangles than one can tell apart at this distance.
        var data = mesh.Data!;
        while (pixels < mDetail.Near && data.TriangleCount > pixels / mDetail.Triangle && data.Coarser is { } coarser) data = coarser;

        if (mesh.Surface.Lying) BatchOf(mesh, data).Meshes.Add(mesh);
        else if (mesh.Surface.Blended) Transparents.Add(new Transparent(mesh, data, opacity, null));
        else if (opacity < 0.996f) Transparents.Add(new Transparent(mesh, data, opacity, mesh.Node.FadingRoot ?? mesh.Node));
        else BatchOf(mesh, data).Meshes.Add(mesh);
    }

    /// <summary>
    /// Sorts all from near to far and writes the instances. What has a silhouette comes after what may hide it,
    /// the ground last, since most of its points are hidden by then.
    /// </summary>
    public void Close()
    {
        foreach (var batch in Batches)
        {
            batch.Data.Batches = null;
            batch.Order = OrderOf(batch);
            batch.Measure(mEye);
        }
        Batches.Sort((a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Distance.CompareTo(b.Distance));
        foreach (var batch in Batches)
        {
            batch.First = instances.Count;
            foreach (var mesh in batch.Meshes) instances.Add(mesh, batch.Surface.Lying ? OpacityOf(mesh) : 1, bones);
        }
        foreach (ref var transparent in CollectionsMarshal.AsSpan(Transparents))
        {
            transparent.Instance = instances.Count;
            instances.Add(transparent.Mesh, transparent.Opacity, bones);
        }
    }

    private static int OrderOf(Batch batch)
    {
        if (batch.Surface.Lying) return 3;
        if (batch.Surface.Last) return 2;
        return batch.HasSilhouette ? 1 : 0;
    }

    private static float OpacityOf(Mesh mesh) => mesh.SeenOpacity * mesh.Color.A / 255;

    private Batch BatchOf(Mesh mesh, MeshData data)
    {
        for (var known = data.Batches; known != null; known = known.Next)
            if (known.Surface == mesh.Surface && known.Texture == mesh.Texture && known.HasSilhouette == mesh.Silhouette.HasValue
                && known.Outlined == mesh.Outlined) return known;

        var batch = mSpare.Count > 0 ? mSpare.Pop() : new Batch();
        (batch.Data, batch.Surface, batch.Texture) = (data, mesh.Surface, mesh.Texture);
        (batch.HasSilhouette, batch.Outlined, batch.Next) = (mesh.Silhouette.HasValue, mesh.Outlined, data.Batches);
        data.Batches = batch;
        Batches.Add(batch);
        return batch;
    }
}

/// <summary>Meshes that one draw call draws.</summary>
internal sealed class Batch
{
    public MeshData Data = null!;
    public Surface Surface = null!;
    public Texture? Texture;
    public bool HasSilhouette, Outlined;

    /// <summary>From the eye to the middle of all its meshes.</summary>
    public float Distance { get; private set; }
    public int Order, First;
    public readonly List<Mesh> Meshes = [];

    /// <summary>Another batch of the same mesh data, while the list is open.</summary>
    public Batch? Next;

    public void Measure(Vector3 eye)
    {
        var sum = Vector3.Zero;
        foreach (var mesh in Meshes) sum += mesh.Center;
        Distance = Vector3.Distance(sum / Meshes.Count, eye);
        if (Surface.Last) Distance += Meshes[0].Radius;     // the land after the roads that lie on it
    }

    /// <summary>Drops all references, or a spare batch would keep a closed bundle's models in memory.</summary>
    public void Forget()
    {
        Meshes.Clear();
        (Data, Texture, Next) = (null!, null, null);
    }
}

/// <summary>A mesh that lets something shine through. A solid one does so only while it fades, together with all below the node that fades.</summary>
internal record struct Transparent(Mesh Mesh, MeshData Data, float Opacity, Node? Fading)
{
    public int Instance;
}
