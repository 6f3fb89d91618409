using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Draws all that lets something shine through, from far to near: glass, smoke, lights, and solid things while they fade.</summary>
internal sealed class TransparentPass(ViewShaders shaders, InstanceBuffer instances)
{
    private readonly Sprites mSprites = new();
    private readonly List<ulong> mParts = [], mSpare = [];
    private readonly List<int> mOrder = [];

    public void Draw(Camera camera, DrawList seen)
    {
        var transparents = seen.Transparents;
        Sort(camera, transparents);
        mSprites.Upload(CollectionsMarshal.AsSpan(mOrder));
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        DrawLying(seen.Batches);

        int sprite = 0, i = 0;
        while (i < mParts.Count)
        {
            int end = i + 1;
            int group = GroupOf(mParts[i]);
            while (end < mParts.Count && GroupOf(mParts[end]) == group) end++;
            if (group == OfSprites)
            {
                DrawSprites(sprite, end - i);
                sprite += end - i;
            }
            else DrawMeshes(transparents, i, end);
            i = end;
        }
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
    }

    private void Sort(Camera camera, List<Transparent> transparents)
    {
        mParts.Clear();
        mOrder.Clear();
        mSprites.Begin(camera);
        var sources = Game.Current.Single<Scenery>().Sprites;
        foreach (var source in sources)
            if ((source.Node.Layer & camera.Layers) != 0) source.AddTo(mSprites);
        sources.RemoveWhere(source => source.IsSpent);
        // An invisible sprite: so the shader and the shapes are made with the first frame, and not at the first shot.
        if (mSprites.Count == 0) mSprites.Spot(default, 0, 0, Color.Clear, 0, SpriteShape.Plain);
        for (int i = 0; i < mSprites.Count; i++) mParts.Add(Part(mSprites.Distance(i), OfSprites, i));

        var (eye, forward) = (camera.Node.Position, camera.Node.Forward);
        for (int i = 0; i < Math.Min(transparents.Count, MostMeshes); i++)
        {
            int group = transparents[i].Fading == null ? i : FindFirst(transparents, transparents[i].Fading);
            mParts.Add(Part(Vector3.Dot(transparents[group].Mesh.Center - eye, forward), group + 1, i));
        }
        RadixSort.Sort(mParts, mSpare, IndexBits);
        foreach (ulong part in mParts)
            if (GroupOf(part) == OfSprites) mOrder.Add(IndexOf(part));
    }

    private static int FindFirst(List<Transparent> transparents, Node? fading) => transparents.FindIndex(transparent => transparent.Fading == fading);

    // ---------- a sprite or a mesh as one number, since a thousand are sorted in each frame: the farthest comes first

    private const int IndexBits = 16, OfSprites = 0, MostMeshes = ushort.MaxValue;

    /// <summary>Meshes that fade together share a distance and a group, so that they are drawn one after the other.</summary>
    private static ulong Part(float distance, int group, int index)
    {
        uint bits = BitConverter.SingleToUInt32Bits(distance);
        uint nearness = (bits & 0x8000_0000) != 0 ? bits : ~bits & 0x7fff_ffff;     // of two floats above 0 the larger one has the larger bits
        return (ulong)nearness << 32 | (uint)group << IndexBits | (uint)index;
    }

    private static int GroupOf(ulong part) => (ushort)(part >> IndexBits);
    private static int IndexOf(ulong part) => (ushort)part;

    private void DrawLying(List<Batch> batches)
    {
        Rlgl.DisableDepthMask();
        foreach (var batch in batches)
        {
            if (!batch.Surface.Lying) continue;
            shaders.UseFor(batch.Data, batch.Surface, batch.Texture);
            instances.Draw(batch.Data, batch.First, batch.Meshes.Count);
        }
    }

    private void DrawSprites(int first, int count)
    {
        shaders.Use("sprite", "sprite");
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        mSprites.Draw(first, count);
    }

    /// <summary>
    /// Solid things put down their depth first, so that only their nearest side is seen. They do not veil what has a silhouette:
    /// a player would lose sight of himself under a roof of glass.
    /// </summary>
    private void DrawMeshes(List<Transparent> transparents, int from, int to)
    {
        bool fades = transparents[IndexOf(mParts[from])].Fading != null;
        if (fades)
        {
            Gl.Use(Gl.Stencil.SpareMarked);
            Rlgl.EnableDepthMask();
            Rlgl.ColorMask(false, false, false, false);
            for (int i = from; i < to; i++) Draw(transparents[IndexOf(mParts[i])]);
            Rlgl.ColorMask(true, true, true, true);
        }
        Rlgl.DisableDepthMask();
        for (int i = from; i < to; i++) Draw(transparents[IndexOf(mParts[i])]);
        if (fades) Gl.Use(Gl.Stencil.Off);
    }

    private void Draw(Transparent transparent)
    {
        shaders.UseFor(transparent.Data, transparent.Mesh.Surface, transparent.Mesh.Texture);
        instances.Draw(transparent.Data, transparent.Instance, 1);
    }
}
