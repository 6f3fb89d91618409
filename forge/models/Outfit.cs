namespace Vorrelund.Forge;

/// <summary>
/// Clothes of one kind: a hat, a coat, trousers, shoes and gloves. The tailor cuts them; an outfit holds what is special about them.
/// Colours are "RRGGBB". Added shapes are made for a man at rest; the tailor makes them fit women too.
/// </summary>
internal sealed record Outfit
{
    public required string Coat { get; init; }
    public required string Trim { get; init; }
    public required string Trousers { get; init; }
    public required string Boots { get; init; }
    public required string Gloves { get; init; }

    /// <summary>How far the coat reaches below the belt, and how wide it swings there.</summary>
    public float Tails { get; init; } = 0.2f;
    public float Swing { get; init; } = 0.03f;

    /// <summary>How high the boots reach, and how far the gloves go up the arm.</summary>
    public float BootTop { get; init; } = 0.42f;
    public float Cuff { get; init; } = 0.07f;

    public Func<Shape> Hat { get; init; } = () => new Shape();
    public Func<Shape> OnCoat { get; init; } = () => new Shape();

    /// <summary>Shapes for the right leg and foot. The left ones get the same.</summary>
    public Func<Shape> OnTrousers { get; init; } = () => new Shape();
    public Func<Shape> OnBoots { get; init; } = () => new Shape();

    /// <summary>The pieces of an outfit, by their names in the tables.</summary>
    public static readonly Dictionary<string, Func<Tailor, Shape>> Pieces = new()
    {
        ["Hat"] = tailor => tailor.Hat(),
        ["Coat"] = tailor => tailor.Coat(),
        ["Pants"] = tailor => tailor.Trousers(),
        ["Shoe"] = tailor => tailor.Boots(),
        ["Glove"] = tailor => tailor.Gloves(),
    };

    /// <summary>Makes one piece as a model of its own, with only the bones that move it.</summary>
    public Model Make(string piece, bool female)
    {
        var model = Person.NewModel();
        var shape = Pieces[piece](new Tailor(this, female, new Skeleton(model, Tailor.Widest(female).Shoulder)));
        var needed = new HashSet<Joint>();
        foreach (var hold in shape.Holds)
            foreach (var bone in new[] { hold.First, hold.Second })
                for (var joint = bone; joint != null; joint = joint.Parent) needed.Add(joint);
        model.Joints.RemoveAll(joint => !needed.Contains(joint));
        return model.Part("Model", shape);
    }
}
