using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vorrelund.Engine;

/// <summary>Draws all that lets something shine through, from far to near: glass, smoke, lights, and solid things while they fade.</summary>
internal sealed class TransparentPass(ViewShaders shaders, InstanceBuffer instances)
{
    private readonly Sprites mSprites = new();
    private readonly List<Part> mParts = [];
    private readonly List<int> mOrder = [];

    /// <summary>A sprite or a mesh. Meshes that fade together share a distance and a group, so that they are drawn one after the other.</summary>
    private record struct Part(float Distance, int Group, int Sprite, int Transparent) : IComparable<Part>
    {
        public readonly int CompareTo(Part other) => Distance != other.Distance ? other.Distance.CompareTo(Distance) : Group.CompareTo(other.Group);
    }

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
            if (mParts[i].Sprite >= 0)
            {
                while (end < mParts.Count && mParts[end].Sprite >= 0) end++;
                DrawSprites(sprite, end - i);
                sprite += end - i;
            }
            else
            {
                while (end < mParts.Count && mParts[end].Sprite < 0 && mParts[end].Group == mParts[i].Group) end++;
                DrawMeshes(transparents, i, end);
            }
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
        for (int i = 0; i < mSprites.Count; i++) mParts.Add(new Part(mSprites.Distance(i), 0, i, -1));

        var (eye, forward) = (camera.Node.Position, camera.Node.Forward);
        for (int i = 0; i < transparents.Count; i++)
        {
            int group = i;
            if (transparents[i].Fading is { } root) group = transparents.FindIndex(transparent => transparent.Fading == root);
            mParts.Add(new Part(Vector3.Dot(transparents[group].Mesh.Center - eye, forward), group + 1, -1, i));
        }
        mParts.Sort();
        foreach (var part in mParts)
            if (part.Sprite >= 0) mOrder.Add(part.Sprite);
    }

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
        bool fades = transparents[mParts[from].Transparent].Fading != null;
        if (fades)
        {
            Gl.Use(Gl.Stencil.SpareMarked);
            Rlgl.EnableDepthMask();
            Rlgl.ColorMask(false, false, false, false);
            for (int i = from; i < to; i++) Draw(transparents[mParts[i].Transparent]);
            Rlgl.ColorMask(true, true, true, true);
        }
        Rlgl.DisableDepthMask();
        for (int i = from; i < to; i++) Draw(transparents[mParts[i].Transparent]);
        if (fades) Gl.Use(Gl.Stencil.Off);
    }

    private void Draw(Transparent transparent)
    {
        shaders.UseFor(transparent.Data, transparent.Mesh.Surface, transparent.Mesh.Texture);
        instances.Draw(transparent.Data, transparent.Instance, 1);
    }
}
