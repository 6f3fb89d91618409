using System.Globalization;
using SharpGLTF.Schema2;

namespace Vorrelund.Engine;

/// Reads the animations of a .glb file.
/// An animation's extras may say "loop": false, so that it stops at its end, and name moments, in seconds, of which the game hears: "marks": "0.02 OnStep, 0.33 OnStep".
internal static class ModelClips
{
    private const float PosesInASecond = 30;

    public static ClipSet? Read(ModelRoot file, Dictionary<SharpGLTF.Schema2.Node, Node> nodes, Node model)
    {
        if (file.LogicalAnimations.Count == 0) return null;
        SharpGLTF.Schema2.Node[] Moved(PropertyPath what) =>
            [.. nodes.Keys.Where(node => file.LogicalAnimations.Any(clip => clip.Channels.Any(track => track.TargetNode == node && track.TargetNodePath == what)))];
        var (turned, placed, sized) = (Moved(PropertyPath.rotation), Moved(PropertyPath.translation), Moved(PropertyPath.scale));
        string[] PathsOf(SharpGLTF.Schema2.Node[] all) => [.. all.Select(node => PathOf(nodes[node], model))];
        var set = new ClipSet { Turned = PathsOf(turned), Placed = PathsOf(placed), Sized = PathsOf(sized) };

        foreach (var animation in file.LogicalAnimations)
        {
            float length = MathF.Max(animation.Duration, 1 / PosesInASecond);      // a still pose has no length
            var poses = new Pose[Math.Max(1, (int)MathF.Round(length * PosesInASecond)) + 1];
            for (int i = 0; i < poses.Length; i++) poses[i] = set.NewPose();
            Sample(turned, node => node.LocalTransform.GetDecomposed().Rotation, node => node.GetCurveSamplers(animation).Rotation, (pose, i, turn) => pose.Turns[i] = ModelFile.Mirror(turn));
            Sample(placed, node => node.LocalTransform.GetDecomposed().Translation, node => node.GetCurveSamplers(animation).Translation, (pose, i, place) => pose.Places[i] = ModelFile.Mirror(place));
            Sample(sized, node => node.LocalTransform.GetDecomposed().Scale, node => node.GetCurveSamplers(animation).Scale, (pose, i, size) => pose.Sizes[i] = size);
            set.Add(new Clip(animation.Name ?? "", length, animation.Extras?["loop"]?.GetValue<bool>() ?? true, Marks(animation), poses));

            void Sample<T>(SharpGLTF.Schema2.Node[] moved, Func<SharpGLTF.Schema2.Node, T> rest, Func<SharpGLTF.Schema2.Node, IAnimationSampler<T>?> track, Action<Pose, int, T> set)
            {
                for (int i = 0; i < moved.Length; i++)
                {
                    var curve = track(moved[i])?.CreateCurveSampler(true);
                    var still = rest(moved[i]);
                    for (int k = 0; k < poses.Length; k++) set(poses[k], i, curve == null ? still : curve.GetPoint(length * k / (poses.Length - 1)));
                }
            }
        }
        return set;
    }

    private static string PathOf(Node node, Node model) => node.Parent == model || node.Parent == null ? node.Name : $"{PathOf(node.Parent, model)}/{node.Name}";

    private static Mark[] Marks(Animation animation)
    {
        var text = animation.Extras?["marks"]?.GetValue<string>() ?? "";
        return [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(mark =>
        {
            int space = mark.IndexOf(' ');
            if (space < 0 || !float.TryParse(mark.AsSpan(0, space), CultureInfo.InvariantCulture, out float time))
                throw new InvalidDataException($"clip {animation.Name}: \"{mark}\" is no mark; a mark is a time and a name");
            return new Mark(time, mark[space..].Trim());
        }).OrderBy(mark => mark.Time)];
    }
}
