namespace Vorrelund.Forge;

/// <summary>One recipe for all people. Colours are "RRGGBB"; what is null is not worn.</summary>
internal sealed record Person
{
    public bool Female { get; init; }

    /// <summary>The build of the body, from -1 (slim) to 1 (strong).</summary>
    public float Build { get; init; }

    public string Skin { get; init; } = "E0A177";
    public string HairColor { get; init; } = "4A2E1F";
    public Func<Shape> Hair { get; init; } = Hairstyles.Short;
    public string Eyes { get; init; } = "4A3223";

    public string Shirt { get; init; } = "5E7A4C";
    public string Trim { get; init; } = "3F5535";
    public string Trousers { get; init; } = "6B5B45";
    public string Boots { get; init; } = "4A3325";
    public string? Gloves { get; init; }
    public string? Vest { get; init; }
    public string? Scarf { get; init; }
    public string? Cap { get; init; }
    public string? Beanie { get; init; }

    /// <summary>Where the sleeves end, measured from the shoulder: the elbow is at 0.52, the wrist at 0.98.</summary>
    public float Sleeve { get; init; } = 0.34f;

    /// <summary>A costume that is never taken off and covers the face too. There is no hair then, and the game darkens the eyes to blink.</summary>
    public Costume? Costume { get; init; }

    /// <summary>How far the shoulders are from the middle.</summary>
    public float Shoulder => (Female ? 0.37f : 0.43f) + 0.02f * Build;

    public static Model NewModel() => new() { Crease = 62, ShadeReach = 0.6f, Shade = 0.7f };

    public Model Make()
    {
        var model = NewModel();
        var skeleton = new Skeleton(model, Shoulder);
        var clothed = new PersonBody(this, skeleton);
        var body = clothed.Make();
        if (Costume != null) Costume.AddTo(model, body, Female, skeleton);
        else
        {
            body.Add(PersonHead.Place(Hairstyles.BelowHat().Paint(HairColor)).Follow(skeleton.Head));
            model.Parts.Add(new Part("Body", body, null, Lasting: true));
            model.Parts.Add(new Part("Trousers", clothed.Trousers(), null, Lasting: true));
            if (Vest != null || Scarf != null) model.Parts.Add(new Part("Vest", PersonOutfit.Clothes(this, skeleton), null, Lasting: true));

            // A hat goes with the hair: a helmet hides both.
            var hair = Hair().Paint(HairColor).Blend("FFE0B0", point => 0.2f * (point.Y - 3.3f) / 0.3f);
            if (PersonOutfit.Hat(this) is { } hat) hair = Hairstyles.PressedUnderHat(hair).Add(hat);
            model.Part("Hair", PersonHead.Place(hair).Follow(skeleton.Head));
        }
        BattleClips.AddTo(model, skeleton);
        CampClips.AddTo(model, skeleton);
        CampPostures.AddTo(model, skeleton);
        return model;
    }
}
