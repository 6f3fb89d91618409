/*
 * Tests that a person in five garments from different outfits shows almost no bare body in several
 * poses. Joint matrices are built from one frame of a clip and bend body and garments alike. Each
 * body face below the neck must then have its middle inside some garment, which IsInside decides
 * by following a ray, so garments must be closed shapes.
 */
using Vorrelund.Forge;
using Shape = Vorrelund.Forge.Shape;

namespace Vorrelund.Tests;

public class TailorTests
{
    private static readonly (string Piece, string Outfit)[] sMixed =
        [("Hat", "Ferryman"), ("Coat", "Harvester"), ("Pants", "Beekeeper"), ("Shoe", "Postrider"), ("Glove", "Foxfire")];

    /// <summary>The strongest man and the slimmest woman, in pieces of five outfits: from the neck down nothing of their own shows.</summary>
    [Theory]
    [InlineData("Gunner", "Idle", 0)]
    [InlineData("Gunner", "Run", 0.1f)]
    [InlineData("Gunner", "Run", 0.6f)]
    [InlineData("Gunner", "Crawl", 0.3f)]
    [InlineData("Medic", "Rifle_Idle", 0)]
    [InlineData("Medic", "Run", 0.35f)]
    [InlineData("Medic", "Camp_Sit", 0)]
    public void ClothesCoverWhateverIsUnderThem(string name, string clip, float time)
    {
        var person = Recipes.Make(name);
        var frames = person.Clips.Find(other => other.Name == clip)!.Frames;
        var stances = frames[(int)(time * (frames.Length - 1))].Stances;
        var bones = new Dictionary<string, Matrix4x4>();
        foreach (var (joint, stance) in person.Joints.Zip(stances))
        {
            var own = Matrix4x4.CreateFromQuaternion(stance.Rotation) * Matrix4x4.CreateTranslation(stance.Position);
            // A joint's matrix builds on its parent's, so parents must come before their children
            // in Joints, or the lookup throws.
            bones[joint.Name] = joint.Parent == null ? own : own * bones[joint.Parent.Name];
        }

        var body = person.Parts.Find(part => part.Name == "Body")!.Shape;
        var covered = Enumerable.Range(0, body.Faces.Count).Where(face => body.Middle(face).Y < 2.6f).ToArray();
        var bent = Bent(body);
        var clothes = sMixed.Select(piece => Bent(Outfits.All[piece.Outfit].Make(piece.Piece, People.All[name].Female).Parts[0].Shape)).ToArray();
        var seen = covered.Where(face => !clothes.Any(piece => IsInside(bent.Middle(face), piece))).Select(body.Middle).ToArray();
        // This is whole-number division: 250 covered faces give 2, so one may show, while fewer
        // than 100 give 0 and fail the test.
        Assert.True(seen.Length < covered.Length / 100, $"{seen.Length} of {covered.Length}: {string.Join(' ', seen.Take(12))}");

        Shape Bent(Shape shape)
        {
            var copy = shape.Copy();
            for (int i = 0; i < copy.Points.Count; i++)
            {
                var (point, hold) = (copy.Points[i], copy.Holds[i]);
                copy.Points[i] = Follow(hold.First!, point);
                // Both joints move the unbent point, not the one already moved. A Share of 0.25
                // goes a quarter of the way from First to Second.
                if (hold.Second != null) copy.Points[i] = Vector3.Lerp(copy.Points[i], Follow(hold.Second, point), hold.Share);
            }
            return copy;
        }

        Vector3 Follow(Joint joint, Vector3 point)
            => Vector3.Transform(Vector3.Transform(point - joint.ModelPosition, Quaternion.Inverse(joint.ModelRotation)), bones[joint.Name]);
    }

    /// <summary>A way out of a closed shape leaves it once more than it enters it.</summary>
    private static bool IsInside(Vector3 point, Shape shape)
    {
        var way = new Vector3(0.31f, 0.22f, 0.925f);
        int left = 0;
        for (int face = 0; face < shape.Faces.Count; face++)
        {
            var a = shape.At(face * 3) - point;
            var b = shape.At(face * 3 + 1) - point;
            var c = shape.At(face * 3 + 2) - point;
            float ab = Side(a, b), bc = Side(b, c), ca = Side(c, a);
            // The ray passes through the triangle only if all three sides agree in sign; the last
            // condition skips faces that lie behind the point.
            if (ab > 0 != bc > 0 || bc > 0 != ca > 0 || Vector3.Dot(a, shape.Cross(face)) * ab < 0) continue;
            left += ab > 0 ? 1 : -1;
        }
        // From inside a box the ray only leaves, which gives 1. From outside it misses, or enters
        // and leaves, which gives 0.
        return left > 0;

        float Side(Vector3 from, Vector3 to) => Vector3.Dot(way, Vector3.Cross(from, to));
    }
}
