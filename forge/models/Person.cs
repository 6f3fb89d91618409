using System.Numerics;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// One recipe for all people. Colours are "RRGGBB".
internal sealed record Person
{
    public bool Female { get; init; }
    public string Skin { get; init; } = "E2A57C";
    public string Hair { get; init; } = "4A2E1F";
    public string Shirt { get; init; } = "5E7A4C";
    public string Trim { get; init; } = "3F5535";
    public string Trousers { get; init; } = "6B5B45";
    public string Boots { get; init; } = "33291F";
    public string Gloves { get; init; } = "3A3A3C";

    /// Where the sleeves end, measured from the shoulder: the elbow is at 0.52, the wrist at 0.98.
    public float Sleeve { get; init; } = 0.352f;

    public Model Build()
    {
        var model = new Model { Crease = 62, ShadeReach = 0.6f, Shade = 0.7f };
        var skeleton = new Skeleton(model, Female ? 0.37f : 0.435f);
        model.Part("Body", new PersonBody(this, skeleton).Build());
        model.Part("Hair", PersonHead.Hair(this).Follow(skeleton.Head));
        PersonClips.AddTo(model, skeleton);
        return model;
    }
}
