/*
 * Turns the bytes of a .glb file into a tree of nodes with meshes, mirrored along X. Without clips
 * and skins, AddNode copies the scene node by node. Otherwise AddBone first flattens the scene
 * into a list of bones, and only then can meshes, rigs and clips follow, because they look nodes
 * up by their index in that list. Each file gets an instance of its own, whose dictionaries let
 * meshes share rigs and textures.
 */
using System.Numerics;
using Gltf = SharpGLTF.Schema2;

namespace Vorrelund.Engine;

/// <summary>Reads a model from a .glb file. Such files are right-handed: here, and nowhere else, they are mirrored into the game's world.</summary>
internal sealed class ModelFile
{
    /// <summary>
    /// The place of each node in mBones. It stays empty for a model without clips and skins.
    /// </summary>
    private readonly Dictionary<Gltf.Node, int> mIndices = [];
    private readonly List<Bone> mBones = [];
    private readonly Dictionary<Gltf.Skin, Rig> mRigs = [];
    private readonly Dictionary<Gltf.Image, Texture> mTextures = [];

    /// <summary>A node without a parent, with the file's own tree below it, and an Animator if the file holds clips.</summary>
    public static Node Read(string name, byte[] file)
    {
        // An InvalidDataException passes unchanged, since its message already says what is wrong;
        // other errors are wrapped with the first line of their innermost cause.
        try { return new ModelFile().Build(name, file); }
        catch (Exception error) when (error is not InvalidDataException)
        {
            throw new InvalidDataException($"it is no whole .glb file ({error.GetBaseException().Message.Split('\n')[0].Trim()})", error);
        }
    }

    private Node Build(string name, byte[] file)
    {
        // With validation skipped, a faulty file may fail only in a later step, which the catch in
        // Read covers too.
        var file3D = Gltf.ModelRoot.ParseGLB(file, new Gltf.ReadSettings { Validation = SharpGLTF.Validation.ValidationMode.Skip });
        var scene = file3D.DefaultScene ?? file3D.LogicalScenes.FirstOrDefault() ?? throw new InvalidDataException("it holds no scene");
        var model = new Node(name, null);
        // A model without clips and skins stays a tree of nodes.
        if (file3D.LogicalAnimations.Count + file3D.LogicalSkins.Count == 0)
        {
            foreach (var node in scene.VisualChildren) AddNode(node, model);
            return model;
        }
        foreach (var node in scene.VisualChildren) AddBone(node, -1);
        var bones = model.Add(new Bones([.. mBones]));
        // A mesh without a skin hangs on its bone's node and moves with it. A skinned one is
        // placed by its joints alone, so it gets a fresh node right under the model.
        foreach (var (from, bone) in mIndices)
            if (from.Mesh != null) AddMeshes(from, from.Skin == null ? bones.NodeAt(bone) : new Node(mBones[bone].Name, model), bones);
        if (ModelClips.Read(file3D, mIndices, bones) is { } clips) model.Add(new Animator { Clips = clips });
        return model;
    }

    private void AddNode(Gltf.Node from, Node parent)
    {
        var (name, _, transform, rotation, size) = BoneOf(from, -1);
        var node = new Node(name, parent) { LocalPosition = transform, LocalRotation = rotation, Scale = size };
        if (from.Mesh != null) AddMeshes(from, node, null);
        foreach (var child in from.VisualChildren) AddNode(child, node);
    }

    private void AddBone(Gltf.Node from, int above)
    {
        // The index is taken before the bone is added, and children come after it, so a bone's
        // parent has a smaller index than the bone itself.
        int index = mIndices[from] = mBones.Count;
        mBones.Add(BoneOf(from, above));
        foreach (var child in from.VisualChildren) AddBone(child, index);
    }

    private static Bone BoneOf(Gltf.Node from, int above)
    {
        // The scale stays as it is: mirroring before and after a scaling along the axes cancels
        // out.
        var place = from.LocalTransform.GetDecomposed();
        return new Bone(from.Name ?? from.Mesh?.Name ?? "", above, Mirror(place.Translation), Mirror(place.Rotation), place.Scale);
    }

    // ---------- mirroring

    internal static Vector3 Mirror(Vector3 point) => point with { X = -point.X };
    /// <summary>
    /// A mirror along X keeps turns about X and reverses those about Y and Z. This must agree with
    /// the mirroring of points and matrices, or limbs bend the wrong way.
    /// </summary>
    internal static Quaternion Mirror(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    /// <summary>
    /// Mirrors into the file's world, applies the matrix and mirrors back: a shift by 2 along X
    /// becomes one by -2.
    /// </summary>
    private static Matrix4x4 Mirror(Matrix4x4 matrix)
    {
        var mirror = Matrix4x4.CreateScale(-1, 1, 1);
        return mirror * matrix * mirror;
    }

    // ---------- meshes

    private void AddMeshes(Gltf.Node from, Node node, Bones? bones)
    {
        var rig = from.Skin == null ? null : RigOf(from.Skin);
        // Mirroring turns triangles inside out, so two corners are swapped below. A node that
        // reflects its mesh turns them once more, and the file's order is right again. Skinned
        // meshes don't follow their node, so its reflection doesn't matter.
        bool reflected = rig == null && from.WorldMatrix.GetDeterminant() < 0;      // a wheel made out of the one on the other side
        foreach (var part in from.Mesh.Primitives)
        {
            var triangles = new List<int>();
            foreach (var (a, b, c) in part.GetTriangleIndices()) triangles.AddRange(reflected ? [a, b, c] : [a, c, b]);
            // From here on there is at least one point, which BoundsOf needs to start its box.
            if (triangles.Count == 0) continue;
            var surface = part.Material?.FindChannel("BaseColor");
            var texture = surface?.Texture?.PrimaryImage is { } image ? TextureOf(image) : null;
            foreach (var data in Split(PointsOf(part, triangles, surface?.Color ?? Vector4.One, rig), triangles))
            {
                data.Bounds = BoundsOf(data, node, bones);
                var material = part.Material?.Name ?? "Solid";
                node.Add(new Mesh { Data = data, Material = material, Texture = texture, Bones = rig == null ? null : bones });
            }
        }
    }

    /// <summary>
    /// Triangles stays empty here, because only Split can give indices that fit 16 bits; the list
    /// serves just to compute missing normals.
    /// </summary>
    private static MeshData PointsOf(Gltf.MeshPrimitive part, List<int> triangles, Vector4 paint, Rig? rig)
    {
        var points = part.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror).ToArray();
        var colors = part.GetVertexAccessor("COLOR_0")?.AsColorArray(1).Select(color => color * paint).ToArray();
        if (colors == null)
        {
            colors = new Vector4[points.Length];
            Array.Fill(colors, paint);
        }
        return new MeshData
        {
            Positions = points,
            Normals = part.GetVertexAccessor("NORMAL")?.AsVector3Array().Select(Mirror).ToArray() ?? NormalsOf(points, triangles),
            Colors = colors,
            TextureCoordinates = part.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array().ToArray(),
            Triangles = [],
            Rig = rig,
            Joints = rig == null ? null : Bytes(part.GetVertexAccessor("JOINTS_0")?.AsVector4Array(), joints => joints),
            Weights = rig == null ? null : Bytes(part.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array(), Shares),
        };
    }

    /// <summary>
    /// Four bytes for each point. Joint indices fit because RigOf refuses more than 256 joints, and
    /// weights because Shares makes them add up to 255.
    /// </summary>
    private static byte[]? Bytes(IReadOnlyList<Vector4>? from, Func<Vector4, Vector4> convert)
    {
        if (from == null) return null;
        var bytes = new byte[from.Count * 4];
        for (int i = 0; i < from.Count; i++)
        {
            var four = convert(from[i]);
            for (int k = 0; k < 4; k++) bytes[i * 4 + k] = (byte)four[k];
        }
        return bytes;
    }

    /// <summary>Whole numbers that make 255 together: the first bone takes what rounding leaves.</summary>
    private static Vector4 Shares(Vector4 weights)
    {
        float sum = Vector4.Dot(weights, Vector4.One);
        // A point without weights follows its first joint wholly; this also avoids a division by
        // zero.
        if (sum <= 0) return new Vector4(255, 0, 0, 0);
        // Weights of 2, 1, 1, 0 become 127, 63, 63, 0 and then 129, 63, 63, 0. Truncating never
        // rounds up, so the first share can only grow.
        weights = Vector4.Truncate(weights * (255 / sum));
        return weights with { X = 255 - weights.Y - weights.Z - weights.W };
    }

    /// <summary>The normals for files that have none: large faces count more.</summary>
    private static Vector3[] NormalsOf(Vector3[] points, List<int> triangles)
    {
        var normals = new Vector3[points.Length];
        for (int i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            // The cross product is as long as twice the triangle's area, so adding it without
            // normalizing weighs faces by size.
            var face = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }
        // A point in no triangle, or whose faces cancel out, has no direction to normalize and
        // points up.
        return [.. normals.Select(normal => normal == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(normal))];
    }

    /// <summary>The GPU counts points with 16 bits, so a large mesh becomes several.</summary>
    private static IEnumerable<MeshData> Split(MeshData all, List<int> triangles)
    {
        const int Most = 65535;
        if (all.Positions.Length <= Most)
        {
            all.Triangles = [.. triangles.Select(point => (ushort)point)];
            yield return all;
            yield break;
        }
        var indexOf = new Dictionary<int, ushort>();
        var indices = new List<ushort>();
        for (int i = 0; i < triangles.Count; i++)
        {
            // The count before adding is the new index, so points are numbered from 0 in order of
            // first use.
            if (!indexOf.TryGetValue(triangles[i], out ushort index)) indexOf[triangles[i]] = index = (ushort)indexOf.Count;
            indices.Add(index);
            // Cuts only between triangles, and while three new points still fit: at 65532 points
            // another triangle can reach 65535, at 65533 it might not fit. Points on both sides of
            // a cut are repeated.
            bool full = i % 3 == 2 && indexOf.Count > Most - 3;
            if (!full && i < triangles.Count - 1) continue;

            // Entry n must be the point with index n, so the keys have to come in the order in
            // which they were added.
            int[] taken = [.. indexOf.Keys];
            yield return new MeshData
            {
                Positions = Take(all.Positions, taken)!,
                Normals = Take(all.Normals, taken)!,
                Colors = Take(all.Colors, taken)!,
                TextureCoordinates = Take(all.TextureCoordinates, taken),
                Triangles = [.. indices],
                Joints = Take(all.Joints, taken, 4),
                Weights = Take(all.Weights, taken, 4),
                Rig = all.Rig,
            };
            indexOf.Clear();
            indices.Clear();
        }
    }

    /// <summary>
    /// each is the count of values for one point: with 4, those of point 7 start at 28.
    /// </summary>
    private static T[]? Take<T>(T[]? from, int[] points, int each = 1)
        => from == null ? null : [.. points.SelectMany(point => from.AsSpan(point * each, each).ToArray())];

    /// <summary>The box around the mesh in the space of its node, as the model stands in the file.</summary>
    private static Box BoundsOf(MeshData data, Node node, Bones? figure)
    {
        var points = data.Positions;
        // Skinned points are first bent by the bones, then brought back into the node's space.
        // Only the first joint of each point counts. If the node's matrix has no inverse, the
        // points are taken unbent.
        if (figure != null && data.Rig is { } rig && data.Joints is { } joints && Matrix4x4.Invert(node.World, out var toNode))
        {
            var bones = new Matrix4x4[rig.Bones.Length];
            new MeshBones(rig, figure).Bend(bones);
            points = [.. points.Select((point, i) => Vector3.Transform(Vector3.Transform(point, bones[joints[i * 4]]), toNode))];
        }
        // Starting at a point, not at an empty box, keeps the origin out unless the mesh reaches
        // it.
        var box = new Box(points[0], points[0]);
        foreach (var point in points) box = box.Around(new Box(point, point));
        return box;
    }

    private Texture TextureOf(Gltf.Image image)
    {
        if (!mTextures.TryGetValue(image, out var texture)) mTextures[image] = texture = Texture.Read(image.Content.Content.ToArray());
        return texture;
    }

    // ---------- skins

    private Rig RigOf(Gltf.Skin from)
    {
        if (mRigs.TryGetValue(from, out var known)) return known;
        if (from.JointsCount > 256) throw new InvalidDataException($"its rig has {from.JointsCount} bones; 256 are the most");
        var joints = from.Joints.ToList();
        // The nearest ancestor that is a joint of this skin, as an index into the skin's joints,
        // not into mBones. Nodes between that are no joints are skipped; -1 means there is none.
        int Above(Gltf.Node joint)
        {
            for (var above = joint.VisualParent; above != null; above = above.VisualParent)
                if (joints.IndexOf(above) is >= 0 and var found) return found;
            return -1;
        }
        // Names, matrices and parents all keep the skin's order, since the joint indices of the
        // points count in it.
        return mRigs[from] = new Rig(
            [.. joints.Select(joint => mBones[mIndices[joint]].Name)], [.. from.InverseBindMatrices.Select(Mirror)], [.. joints.Select(Above)]);
    }
}
