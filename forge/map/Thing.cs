using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// Something that can stand on a map: its model, what it stops, and where something may lie.
internal sealed class Thing
{
    public Thing(PlanLine line, ThingBook book)
    {
        if (line.Points.Length == 0) throw line.Wrong($"{line.Word} needs a size");
        Name = line.Word;
        Line = line;
        IsHouse = line.Kind == "house";
        Half = line.At / 2 + (IsHouse ? Vector2.One : default);
        Colours = book.Colours(line.Text("colours"));
        RoofColours = book.Colours(line.Text("roofs"));
        Health = line.Number("health", 0);
        Leaf = IsHouse ? book[line.Text("leaf", "Leaf")] : null;
        Loot.AddRange(line.Points.Skip(1));
    }

    public string Name { get; }
    public PlanLine Line { get; }
    public bool IsHouse { get; }

    /// Half the size of the ground that the thing takes, for houses with their eaves.
    public Vector2 Half { get; }
    public Color[] Colours { get; }
    public Color[] RoofColours { get; }

    /// The health of things that break; else 0.
    public float Health { get; }

    /// The door leaf of a house. Two of them close each entrance.
    public Thing? Leaf { get; }
    public List<Entrance> Entrances { get; } = [];

    public List<Plot> Barriers { get; } = [];
    public List<Plot> Rooms { get; } = [];

    /// The openings in all walls, inner ones too.
    public List<Plot> Doors { get; } = [];
    public List<Vector2> Loot { get; } = [];

    public Shape Body { get; } = new();

    /// The parts that show only while the roof is off.
    public Shape Inside { get; } = new();

    /// Walls above the floor that can be entered; they go with the roof.
    public Shape Upper { get; } = new();
    public Shape Roof { get; } = new();

    /// The parts that the wind turns round the thing's hub: the sails of a mill.
    public Shape Sails { get; } = new();

    /// Smoke and fire, in the words of templates.
    public List<PlanLine> Effects { get; } = [];

    /// The height up to which a house hides what is behind it. The ridge alone hides nobody.
    public float Hides { get; set; }

    /// The top of the chimney; zero if there is none.
    public Vector3 Chimney { get; set; }

    public Model MakeModel()
    {
        float reach = Line.Number("shade", 2.2f);
        var model = new Model { Stands = true, Shade = reach == 0 ? 0 : 0.8f, ShadeReach = reach, Crease = 30, JointsShadeAlone = true };
        model.Part("Body", Body);
        if (Sails.Faces.Count > 0) AddSails(model);
        if (!IsHouse) return model;
        var roof = model.Joint("Roof");
        return model.Part("Inside", Inside).Part("Upper", Upper, roof).Part("Tiles", Roof, roof);
    }

    private void AddSails(Model model)
    {
        const float secondsForATurn = 16;
        var hub = Line.Triple("hub");
        var joint = model.Joint("Hub", null, hub);
        model.Part("Sails", Sails.Move(-hub), joint);
        model.Clips.Add(Clip.Make("Turn", secondsForATurn, true, time => new Pose(model).Turn(joint, 0, 0, 360 * time), rate: 1));
    }
}
