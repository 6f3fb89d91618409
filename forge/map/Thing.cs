using System.Numerics;
using Vorrelund.Engine;

namespace Vorrelund.Forge;

/// <summary>Something that can stand on a map: its model, what it stops, and where something may lie.</summary>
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

    /// <summary>Half the size of the ground that the thing takes, for houses with their eaves.</summary>
    public Vector2 Half { get; }
    public Color[] Colours { get; }
    public Color[] RoofColours { get; }

    /// <summary>The health of things that break; else 0.</summary>
    public float Health { get; }

    /// <summary>The door leaf of a house. Two of them close each entrance.</summary>
    public Thing? Leaf { get; }
    public List<Entrance> Entrances { get; } = [];

    public List<Plot> Barriers { get; } = [];
    public List<Plot> Rooms { get; } = [];

    /// <summary>The openings in all walls, inner ones too.</summary>
    public List<Plot> Doors { get; } = [];
    public List<Vector2> Loot { get; } = [];

    public Shape Body { get; } = new();

    /// <summary>The parts that show only while the roof is off.</summary>
    public Shape Inside { get; } = new();

    /// <summary>Walls above the floor that can be entered; they go with the roof.</summary>
    public Shape Upper { get; } = new();
    public Shape Roof { get; } = new();

    /// <summary>The parts that the wind turns round the thing's hub: the sails of a mill.</summary>
    public Shape Sails { get; } = new();

    /// <summary>Smoke and fire, in the words of templates.</summary>
    public List<PlanLine> Effects { get; } = [];

    /// <summary>The height up to which a house hides what is behind it. The ridge alone hides nobody.</summary>
    public float Hides { get; set; }

    /// <summary>The top of the chimney; zero if there is none.</summary>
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
