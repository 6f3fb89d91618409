/*
 * Turns a finished Model into the bytes of a .glb file through SharpGLTF. The static Write makes a
 * writer for a single model, and its fields gather the nodes, materials and skin that later steps
 * look up. The order is fixed: joints become nodes, the joints that hold points become one skin,
 * then come the parts with their meshes, and last the clips that move the nodes. Positions,
 * normals and rotations are mirrored across x on the way, and the corners of triangles are
 * reordered to match.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;
using SharpGLTF.Transforms;

namespace Vorrelund.Forge;

using Material = SharpGLTF.Schema2.Material;

/// <summary>Writes a model as standard .glb, and turns the world's left-handed axes into the file's right-handed ones.</summary>
internal sealed class GlbWriter
{
    private readonly Model mModel;
    private readonly ModelRoot mFile = ModelRoot.CreateModel();
    private readonly Scene mScene;
    private readonly Dictionary<Joint, Node> mNodes = [];
    private readonly Dictionary<string, Material> mMaterials = [];
    /// <summary>
    /// Stays null when no point of the model is held by a joint. It must be set before the first
    /// part is added.
    /// </summary>
    private Skin? mSkin;

    public static byte[] Write(Model model) => new GlbWriter(model).Write();

    private GlbWriter(Model model)
    {
        mModel = model;
        mScene = mFile.UseScene("Scene");
    }

    private byte[] Write()
    {
        mFile.Asset.Generator = "Forge";
        foreach (var joint in mModel.Joints)
        {
            // A parent has to come before its children in the model's list, or CreateNode finds no
            // node for it and throws.
            var node = mNodes[joint] = CreateNode(joint.Name, joint.Parent);
            node.LocalTransform = new AffineTransform(Vector3.One, Mirrored(joint.Rotation), Mirrored(joint.Position));
        }
        // One skeleton for all parts, in the model's rest pose.
        var bones = mModel.Parts.SelectMany(part => part.Shape.Holds).SelectMany(hold => new[] { hold.First, hold.Second }).OfType<Joint>()
            .ToHashSet();
        if (bones.Count > 0)
        {
            mSkin = mFile.CreateSkin("Skeleton");
            // The inverse matrices record the rest pose, so all nodes must have their transforms
            // by now. The order of this list gives each joint the number that the points refer to.
            mSkin.BindJoints([.. mModel.Joints.Where(bones.Contains).Select(joint => (mNodes[joint], Inverse(mNodes[joint].WorldMatrix)))]);
        }

        // A part becomes one mesh, with a primitive for each of its surfaces.
        foreach (var surfaces in mModel.Surfaces.GroupBy(surface => surface.Part)) AddPart(surfaces.Key, surfaces);
        foreach (var clip in mModel.Clips) AddClip(clip);

        // Each column of data came with a buffer of its own, and a .glb has room for one binary
        // chunk.
        mFile.MergeBuffers();
        using var stream = new MemoryStream();
        mFile.WriteGLB(stream);
        return stream.ToArray();
    }

    private Node CreateNode(string name, Joint? parent) => parent == null ? mScene.CreateNode(name) : mNodes[parent].CreateNode(name);

    private void AddPart(Part part, IEnumerable<Surface> surfaces)
    {
        var mesh = mFile.CreateMesh(part.Name);
        foreach (var surface in surfaces) AddSurface(mesh.CreatePrimitive(), surface);
        var node = CreateNode(part.Name, part.Joint);
        node.Mesh = mesh;
        if (IsBent(part)) node.Skin = mSkin;
    }

    /// <summary>
    /// One held point is enough. Its joint is then among the bones gathered in Write, which is why
    /// AddSurface can count on a skin.
    /// </summary>
    private static bool IsBent(Part part) => part.Shape.Holds.Exists(hold => hold.First != null);

    private void AddSurface(MeshPrimitive primitive, Surface surface)
    {
        primitive.Material = MaterialOf(surface.Material);
        primitive.DrawPrimitiveType = PrimitiveType.TRIANGLES;
        primitive.SetVertexAccessor("POSITION", Column([.. surface.Points.Select(Mirrored)], DimensionType.VEC3));
        primitive.SetVertexAccessor("NORMAL", Column([.. surface.Normals.Select(Mirrored)], DimensionType.VEC3));
        // Colours are stored as 16-bit shares of 1, which takes half the room of floats.
        primitive.SetVertexAccessor("COLOR_0", Column([.. surface.Colors.Select(Packed)], DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true));
        // The texture function gets the model's own points, before they are mirrored.
        if (surface.Part.Texture is { } texture)
            primitive.SetVertexAccessor("TEXCOORD_0", Column([.. surface.Points.Select(texture)], DimensionType.VEC2));
        if (IsBent(surface.Part))
        {
            var bones = mSkin!.Joints.Select((node, index) => (node, (byte)index)).ToDictionary();
            // A missing joint is written as number 0, and its weight still counts. A hold without
            // a second joint therefore needs a share of 0, or the first bone would pull at the
            // point.
            byte Bone(Joint? joint) => joint == null ? (byte)0 : bones[mNodes[joint]];
            primitive.SetVertexAccessor("JOINTS_0",
                Column([.. surface.Holds.Select(hold => (Bone(hold.First), Bone(hold.Second), (byte)0, (byte)0))], DimensionType.VEC4,
                EncodingType.UNSIGNED_BYTE));
            primitive.SetVertexAccessor("WEIGHTS_0",
                Column([.. surface.Holds.Select(hold => new Vector4(1 - hold.Share, hold.Share, 0, 0))], DimensionType.VEC4));
        }

        var corners = new ushort[surface.Corners.Length];
        for (int i = 0; i < corners.Length; i += 3)
        {
            // Mirroring turns triangles inside out, so the second and third corners change places:
            // 0, 1, 2 becomes 0, 2, 1. An index above 65535 throws here instead of wrapping round
            // to a wrong point.
            corners[i] = checked((ushort)surface.Corners[i]);
            corners[i + 1] = checked((ushort)surface.Corners[i + 2]);
            corners[i + 2] = checked((ushort)surface.Corners[i + 1]);
        }
        var index = mFile.CreateAccessor();
        index.SetIndexData(mFile.UseBufferView(Bytes(corners), 0, null, 0, BufferMode.ELEMENT_ARRAY_BUFFER), 0, corners.Length,
            IndexEncodingType.UNSIGNED_SHORT);
        primitive.SetIndexAccessor(index);
    }

    /// <summary>
    /// Surfaces that name the same material share one, made when the name first comes up.
    /// </summary>
    private Material MaterialOf(string name)
    {
        if (mMaterials.TryGetValue(name, out var known)) return known;
        var material = mMaterials[name] = mFile.CreateMaterial(name);
        material.InitializePBRMetallicRoughness();
        // The format takes a material as fully metallic unless told otherwise.
        material.FindChannel("MetallicRoughness")!.Value.SetFactor("MetallicFactor", 0);
        if (name is "Clear" or "Shadow") material.Alpha = AlphaMode.BLEND;
        return material;
    }

    private void AddClip(Clip clip)
    {
        var animation = mFile.CreateAnimation(clip.Name);
        for (int i = 0; i < mModel.Joints.Count; i++)
        {
            int index = i;
            var joint = mModel.Joints[i];
            var node = mNodes[joint];
            // A rotation and its negative are the same turn, hence the absolute value. The limit
            // lets through differences of about 0.23 degrees.
            var turns = Keys(clip, frame => Mirrored(frame.Stances[index].Rotation), Mirrored(joint.Rotation), Quaternion.Slerp, (one, two) =>
                MathF.Abs(Quaternion.Dot(one, two)) > 0.999998f);
            if (turns.Count > 0) animation.CreateRotationChannel(node, turns, true);
            var positions = Keys(clip, frame => Mirrored(frame.Stances[index].Position), Mirrored(joint.Position), Vector3.Lerp, IsNear);
            if (positions.Count > 0) animation.CreateTranslationChannel(node, positions, true);
            // Sizes are not mirrored, since a scale along x is the same in both directions.
            var sizes = Keys(clip, frame => frame.Stances[index].Size, Vector3.One, Vector3.Lerp, IsNear);
            if (sizes.Count > 0) animation.CreateScaleChannel(node, sizes, true);
        }
        // The format has no place for loops or marks, so they travel as extras. Marks are written
        // as time and name with a decimal point in any culture, such as "0.5 Name".
        var extras = new JsonObject { ["loop"] = clip.Loops };
        if (clip.Marks.Length > 0) extras["marks"] =
            string.Join(", ", clip.Marks.Select(mark => FormattableString.Invariant($"{mark.Time} {mark.Name}")));
        animation.Extras = extras;

        static bool IsNear(Vector3 one, Vector3 two) => Vector3.DistanceSquared(one, two) < 1e-6f;
    }

    /// <summary>The keyframes, without those that interpolation gives anyway; none if the joint stays at rest.</summary>
    private static Dictionary<float, T> Keys<T>(Clip clip, Func<Clip.Frame, T> valueAt, T rest, Func<T, T, float, T> between, Func<T, T, bool> same)
    {
        var keys = new Dictionary<float, T>();
        var frames = clip.Frames;
        var values = Array.ConvertAll(frames, frame => valueAt(frame));
        // A clip without frames ends here too, so the loop below has at least one frame.
        if (Array.TrueForAll(values, value => same(value, rest))) return keys;
        // From each key the span is stretched as long as interpolation still gives the frames in
        // between. Five frames of steady movement keep frames 0 and 4. The last frame gets a key
        // in any case, so the clip keeps its length.
        for (int from = 0, to; from < frames.Length; from = to)
        {
            keys[frames[from].Time] = values[from];
            to = from + 1;
            while (to < frames.Length - 1 && Gives(from, to + 1)) to++;
        }
        return keys;

        // Frames are compared with the interpolation between the two keys themselves, so small
        // errors do not add up over a long span.
        bool Gives(int from, int to)
        {
            for (int i = from + 1; i < to; i++)
                if (!same(values[i],
                    between(values[from], values[to], (frames[i].Time - frames[from].Time) / (frames[to].Time - frames[from].Time)))) return false;
            return true;
        }
    }

    /// <summary>
    /// A joint scaled to nothing has no inverse, and stops the export here.
    /// </summary>
    private static Matrix4x4 Inverse(Matrix4x4 matrix) =>
        Matrix4x4.Invert(matrix, out var inverse) ? inverse : throw new ArgumentException("A joint has no size.");
    private static Vector3 Mirrored(Vector3 position) => position with { X = -position.X };
    /// <summary>
    /// Goes with the mirroring of positions: a turn about x stays as it is, while turns about y and
    /// z change direction.
    /// </summary>
    private static Quaternion Mirrored(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    private static (ushort, ushort, ushort, ushort) Packed(Vector4 color)
    {
        // Values outside 0 to 1 are cut off first, since the cast could not hold them. 0.5 becomes
        // 32768.
        static ushort Part(float value) => (ushort)MathF.Round(Math.Clamp(value, 0, 1) * ushort.MaxValue);
        return (Part(color.X), Part(color.Y), Part(color.Z), Part(color.W));
    }

    /// <summary>
    /// The values are copied byte for byte, so the layout of T has to match the dimensions and
    /// encoding given: a Vector3 for three floats, four ushorts for a packed colour.
    /// </summary>
    private Accessor Column<T>(T[] values, DimensionType dimensions, EncodingType encoding = EncodingType.FLOAT, bool normalized = false) where T
        : unmanaged
    {
        var accessor = mFile.CreateAccessor();
        accessor.SetVertexData(mFile.UseBufferView(Bytes(values), 0, null, 0, BufferMode.ARRAY_BUFFER), 0, values.Length,
            new AttributeFormat(dimensions, encoding, normalized));
        return accessor;
    }

    private static byte[] Bytes<T>(T[] values) where T : unmanaged => MemoryMarshal.AsBytes<T>(values).ToArray();
}
