/*
 * Samples the animations of a glTF file into poses at an even rate, so that playing them needs no
 * glTF curves. Read first gathers the nodes that the clips turn, move or scale, and all clips of
 * the set share these three lists: entry i of a pose's array belongs to entry i of the matching
 * list. Each clip then fills its poses through Sample and takes its moments from Marks.
 */
using System.Globalization;
using Gltf = SharpGLTF.Schema2;

namespace Vorrelund.Engine;

/// <summary>
/// Reads the animations of a .glb file. Their extras may say
/// <code>
///     "loop": false                             it stops at its end
///     "marks": "0.02 OnStep, 0.33 OnStep"       moments, in seconds, of which the game hears
/// </code>
/// </summary>
internal static class ModelClips
{
    private const float PosesInASecond = 30;

    /// <summary>
    /// The caller must have numbered the scene's nodes in indices and built bones from the same
    /// numbering. Null means that the file has no animations.
    /// </summary>
    public static ClipSet? Read(Gltf.ModelRoot file, Dictionary<Gltf.Node, int> indices, Bones bones)
    {
        if (file.LogicalAnimations.Count == 0) return null;
        var tracks = file.LogicalAnimations.SelectMany(clip => clip.Channels).ToLookup(track => track.TargetNodePath, track => track.TargetNode);
        // Nodes outside the scene that was read have no index and drop out; a node that several
        // clips move counts once.
        Gltf.Node[] Moved(Gltf.PropertyPath how) => [.. tracks[how].Where(indices.ContainsKey).Distinct()];
        int[] Indices(Gltf.Node[] moved) => [.. moved.Select(node => indices[node])];

        var rotated = Moved(Gltf.PropertyPath.rotation);
        var moved = Moved(Gltf.PropertyPath.translation);
        var scaled = Moved(Gltf.PropertyPath.scale);
        var set = new ClipSet { Rotated = Indices(rotated), Moved = Indices(moved), Scaled = Indices(scaled) };
        foreach (var animation in file.LogicalAnimations)
        {
            float length = MathF.Max(animation.Duration, 1 / PosesInASecond);      // a still pose has no length
            // Both ends get a pose, hence the one more: 0.51 s makes 15 steps and 16 poses. The
            // steps stretch to 0.034 s, so that the last pose falls on the end exactly.
            var poses = new Pose[Math.Max(1, (int)MathF.Round(length * PosesInASecond)) + 1];
            for (int i = 0; i < poses.Length; i++) poses[i] = set.NewPose();

            // Only values from curves are mirrored here, as those of the bones were mirrored when
            // ModelFile made them. Sizes have no side.
            Sample(rotated, pose => pose.Rotations, node => bones[indices[node]].Rotation, curves => curves.Rotation, ModelFile.Mirror);
            Sample(moved, pose => pose.Positions, node => bones[indices[node]].Position, curves => curves.Translation, ModelFile.Mirror);
            Sample(scaled, pose => pose.Scales, node => bones[indices[node]].Size, curves => curves.Scale, size => size);
            // A clip without this entry loops; only a plain false or 0 stops it.
            bool loops = animation.Extras?["loop"]?.ToJsonString() is not ("false" or "0");
            set.Add(new Clip(animation.Name ?? "", length, loops, Marks(animation), poses));

            // Nodes that this clip does not move keep their pose from the file.
            void Sample<T>(Gltf.Node[] moved, Func<Pose, T[]> part, Func<Gltf.Node, T> still,
                Func<Gltf.NodeCurveSamplers, Gltf.IAnimationSampler<T>?> track, Func<T, T> mirror)
            {
                for (int i = 0; i < moved.Length; i++)
                {
                    var curve = track(moved[i].GetCurveSamplers(animation))?.CreateCurveSampler(true);
                    for (int k = 0; k < poses.Length; k++)
                        part(poses[k])[i] = curve == null ? still(moved[i]) : mirror(curve.GetPoint(length * k / (poses.Length - 1)));
                }
            }
        }
        return set;
    }

    private static Mark[] Marks(Gltf.Animation animation)
    {
        var text = animation.Extras?["marks"]?.GetValue<string>() ?? "";
        return [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(mark =>
        {
            // The first space parts time and name. One bad mark fails the whole model.
            int space = mark.IndexOf(' ');
            if (space < 0 || !float.TryParse(mark.AsSpan(0, space), CultureInfo.InvariantCulture, out float time))
                throw new InvalidDataException($"clip {animation.Name}: \"{mark}\" is no mark; a mark is a time and a name");
            return new Mark(time, mark[space..].Trim());
        }).OrderBy(mark => mark.Time)];
    }
}
