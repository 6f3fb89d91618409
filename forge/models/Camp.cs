namespace Vorrelund.Forge;

/// What stands around in a camp.
internal static class Camp
{
    public static Model Crate()
    {
        const float Size = 2;
        const string board = "A87D4B", frame = "7C5A34";
        var side = new Shape();
        for (int i = 0; i < 4; i++) side.Add(Shape.Box(Size - 0.3f, 0.39f, 0.08f, 0).Move(0, -0.62f + i * 0.415f, Size / 2 - 0.07f).Paint(board));
        foreach (int end in new[] { -1, 1 })
            side.Add(Shape.Box(0.24f, Size, 0.12f).Move(end * (Size / 2 - 0.12f), 0, Size / 2 - 0.06f).Paint(frame),
                Shape.Box(Size, 0.24f, 0.13f).Move(0, end * (Size / 2 - 0.12f), Size / 2 - 0.06f).Paint(frame));

        var crate = Shape.Box(Size - 0.2f, Size - 0.2f, Size - 0.2f, 0).Paint("4E3A22").Add(side.Copy().Turn(-90, 0, 0));
        for (int i = 0; i < 4; i++) crate.Add(side.Copy().Turn(0, i * 90, 0));
        return Thing(crate.Move(0, Size / 2, 0), 0.7f);
    }

    private static Model Thing(Shape shape, float reach) => new Model { Stands = true, ShadeReach = reach }.Part("Model", shape);
}
