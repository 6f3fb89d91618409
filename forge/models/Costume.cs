using System.Numerics;

namespace Vorrelund.Forge;

/// <summary>An outfit that is part of a person, with a mask over the face.</summary>
internal sealed record Costume(string Name, Outfit Outfit, Func<Shape> Eyes)
{
    /// <summary>The heights between which the picture of the eyes lies on the mask.</summary>
    private const float Bottom = 3.09f, Top = 3.25f;

    /// <summary>Makes what the costume has beyond clothes, and the joints that its effects hang on. The shape joins the body.</summary>
    public Func<Model, Skeleton, Shape>? Gear { get; init; }

    public void AddTo(Model model, Shape body, bool female, Skeleton skeleton)
    {
        var tailor = new Tailor(Outfit, female, skeleton);
        foreach (var piece in Outfit.Pieces.Values) body.Add(piece(tailor));
        if (Gear != null) body.Add(Gear(model, skeleton));
        model.Part("Body", body);

        float bottom = PersonHead.Place(new Vector3(0, Bottom, 0)).Y, top = PersonHead.Place(new Vector3(0, Top, 0)).Y;
        model.Part(Name + "_Eyes", PersonHead.Place(Eyes()).Glow(1.2f).Follow(skeleton.Head),
            point => new Vector2(0.5f, (top - point.Y) / (top - bottom)));
    }
}
