using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>What there is to see in the world. The meshes lie in squares, so that a frame costs what is near and not what exists.</summary>
internal sealed class Scenery
{
    private const float Side = 40;

    public readonly List<Camera> Cameras = [];
    public readonly List<Light> Lights = [];
    public readonly List<Sky> Skies = [];
    public readonly HashSet<SpriteSource> Sprites = [];
    private readonly Dictionary<(int X, int Z), Square> mSquares = [];
    private readonly List<Mesh> mMoved = [];

    /// <summary>Also called by a mesh that has moved.</summary>
    public void Add(Mesh mesh)
    {
        if (mesh.Data == null || mesh.IndexAmongMoved >= 0) return;
        mesh.IndexAmongMoved = mMoved.Count;
        mMoved.Add(mesh);
    }

    public void Remove(Mesh mesh)
    {
        if (mesh.IndexAmongMoved >= 0)
        {
            var last = mMoved[^1];
            (mMoved[mesh.IndexAmongMoved], last.IndexAmongMoved) = (last, mesh.IndexAmongMoved);
            mMoved.RemoveAt(mMoved.Count - 1);
            mesh.IndexAmongMoved = -1;
        }
        mesh.Square?.Remove(mesh);
    }

    /// <summary>Adds all running meshes of these layers that the frustum sees.</summary>
    public void Collect(in Frustum frustum, uint layers, DrawList into)
    {
        Settle();
        foreach (var square in mSquares.Values)
        {
            if (square.Meshes.Count == 0 || !frustum.Sees(square.Bounds)) continue;
            foreach (ref readonly var place in CollectionsMarshal.AsSpan(square.Meshes))
            {
                if ((place.Layer & layers) == 0) continue;
                float pixels = into.PixelsOf(place.Center, place.Area);
                if (pixels >= into.FewestPixels && frustum.Sees(place.Center, place.Radius)) into.Add(place.Mesh, pixels);
            }
        }
    }

    private void Settle()
    {
        foreach (var mesh in mMoved)
        {
            mesh.IndexAmongMoved = -1;
            if (!mesh.Measure())
            {
                mesh.Square?.Remove(mesh);
                continue;
            }
            int x = (int)MathF.Floor(mesh.Center.X / Side);
            int z = (int)MathF.Floor(mesh.Center.Z / Side);
            var key = (x, z);
            if (mesh.Square?.Key != key)
            {
                mesh.Square?.Remove(mesh);
                if (!mSquares.TryGetValue(key, out var square)) mSquares[key] = square = new Square(key);
                square.Add(mesh);
            }
            mesh.Square!.Update(mesh);
        }
        mMoved.Clear();
    }

    /// <summary>What decides whether a mesh is seen. Of those that are not, nothing else is read from memory.</summary>
    internal record struct Place(Vector3 Center, float Radius, float Area, uint Layer, Mesh Mesh);

    internal sealed class Square((int X, int Z) key)
    {
        public readonly List<Place> Meshes = [];
        public (int X, int Z) Key => key;

        /// <summary>The box around all meshes that have been here since it was empty.</summary>
        public Box Bounds { get; private set; }

        public void Add(Mesh mesh)
        {
            if (Meshes.Count == 0) Bounds = new Box(mesh.Center, mesh.Center);
            (mesh.Square, mesh.IndexInSquare) = (this, Meshes.Count);
            Meshes.Add(default);        // Update fills it
        }

        public void Remove(Mesh mesh)
        {
            var last = Meshes[^1];
            Meshes[mesh.IndexInSquare] = last;
            last.Mesh.IndexInSquare = mesh.IndexInSquare;
            Meshes.RemoveAt(Meshes.Count - 1);
            mesh.Square = null;
        }

        /// <summary>Notes where a mesh of this square is now.</summary>
        public void Update(Mesh mesh)
        {
            Meshes[mesh.IndexInSquare] = new Place(mesh.Center, mesh.Radius, mesh.Area, mesh.SeenLayer, mesh);
            var reach = new Vector3(mesh.Radius);
            Bounds = Bounds.Around(new Box(mesh.Center - reach, mesh.Center + reach));
        }
    }
}
