using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>
/// Makes the pieces of an outfit. They are cut like the clothes that people are made with, only wider than those of the strongest:
/// each piece covers whatever is under it, moves as the body does, and goes with the pieces of all other outfits.
/// </summary>
internal sealed class Tailor
{
    /// <summary>How far each piece stands off the body. Gloves are the innermost, coats the outermost.</summary>
    private const float GloveRoom = 0.008f, BootRoom = 0.012f, TrouserRoom = 0.018f, CoatRoom = 0.030f;

    private const float Belt = 1.70f, Waist = 1.87f;

    private readonly Outfit mOutfit;
    private readonly bool mFemale;
    private readonly Skeleton mSkeleton;
    private readonly PersonBody mBody;

    public Tailor(Outfit outfit, bool female, Skeleton skeleton)
    {
        (mOutfit, mFemale, mSkeleton) = (outfit, female, skeleton);
        mBody = new PersonBody(Widest(female) with
        {
            Shirt = outfit.Coat, Trim = outfit.Trim, Trousers = outfit.Trousers, Boots = outfit.Boots, Gloves = outfit.Gloves,
        }, skeleton);
    }

    /// <summary>The widest person, whom all clothes have to fit. The sleeves reach the gloves.</summary>
    public static Person Widest(bool female) => new() { Female = female, Build = 1, Sleeve = 0.92f };

    public Shape Hat() => PersonHead.Place(mOutfit.Hat()).Follow(mSkeleton.Head);

    public Shape Coat() => mBody.Shirt().Swell(CoatRoom).Add(mBody.OnHips(Tail),
        Fitted(mOutfit.OnCoat()).Follow(point => PersonBody.TrunkHold(mSkeleton, point)));

    public Shape Trousers() => mBody.Trousers().Add(mBody.OnLegs(mOutfit.OnTrousers)).Swell(TrouserRoom);
    public Shape Boots() => mBody.Boots().Swell(BootRoom).Add(mBody.OnLegs(Shaft), mBody.OnFeet(mOutfit.OnBoots));
    public Shape Gloves() => mBody.Hands().Swell(GloveRoom).Add(mBody.OnArms(Gauntlet));

    /// <summary>The right half of a coat below the waist. Each half follows its leg, and so the coat opens where somebody runs.</summary>
    private Shape Tail()
    {
        const float Overlap = 0.07f;
        float end = Belt - mOutfit.Tails, swing = mOutfit.Swing + 0.12f * mOutfit.Tails;
        return Shape.Loft(18, new(end, 0.395f + swing, 0.30f + swing, 0, 0, 0.25f), new(end + 0.045f, 0.397f + swing, 0.302f + swing, 0, 0, 0.25f),
                new(Belt - 0.05f, 0.395f, 0.302f, 0, 0, 0.3f), new(Belt + 0.06f, 0.378f, 0.290f, 0, 0, 0.3f), new(Waist, 0.32f, 0.22f, 0, 0, 0.3f))
            .Paint(mOutfit.Coat).Paint(mOutfit.Trim, (middle, _) => middle.Y < end + 0.045f)
            .Paint(mOutfit.Trousers, (_, normal) => normal.Y < -0.95f)
            .Warp(point => point with { X = MathF.Max(point.X, -Overlap) });
    }

    private Shape Shaft()
    {
        float top = mOutfit.BootTop;
        if (top < 0.5f) return new Shape();
        var shaft = Shape.Loft(10, Around(0.30f, -0.02f), Around(0.50f, 0), Around(float.Lerp(0.50f, top - 0.08f, 0.6f), 0), Around(top - 0.08f, 0));
        var rim = Shape.Loft(10, Around(top - 0.09f, 0.008f), Around(top, 0.016f), Around(top - 0.01f, -0.015f));
        return shaft.Paint(mOutfit.Boots).Add(rim.Paint(mOutfit.Boots).Blend("FFFFFF", 0.14f));

        // The calf is behind the knee.
        static Ring Around(float y, float wider) =>
            new(y, 0.195f + wider, 0.207f + wider, Skeleton.Leg, -0.05f + 0.068f * Rise(y, 0.35f, 0.90f), 0.2f);
    }

    /// <summary>The cuff of a glove. Long ones lie over the sleeve, short ones end under it.</summary>
    private Shape Gauntlet()
    {
        float start = Skeleton.Wrist - mOutfit.Cuff, wide = mOutfit.Cuff > 0.1f ? 0.158f + 0.06f * mOutfit.Cuff : 0.1f;
        return Shape.Loft(9, new(start, wide, wide), new(start + 0.035f, wide, wide), new(Skeleton.Wrist - 0.05f, wide - 0.01f, wide - 0.01f),
                new(Skeleton.Wrist, 0.102f, 0.106f), new(Skeleton.Wrist + 0.035f, 0.078f, 0.098f))
            .Paint(mOutfit.Gloves).Paint(mOutfit.Trim, (middle, _) => middle.Y < start + 0.035f);
    }

    /// <summary>Makes a shape fit women, who are slimmer above the hips.</summary>
    private Shape Fitted(Shape shape) => !mFemale ? shape : shape.Warp(point => new Vector3(
        point.X * (1 - 0.14f * Bump(point.Y, 1.66f, 1.92f, 2.60f, 2.74f)), point.Y,
        point.Z + (point.Z > 0 ? 0.05f : -0.015f) * Bump(point.Y, 2.12f, 2.32f, 2.40f, 2.56f)));
}
