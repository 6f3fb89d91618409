namespace Vorrelund;

/// <summary>The way that a shot will take.</summary>
public class AimLine
{
    private readonly Line mLine = new Node("AimLine", Scene.World).Add(new Line { Color = new Color(0, 255, 0), Width = 0.1f, Enabled = false });

    public void Drawline(Vector3 from, Vector3 to)
    {
        mLine.Points = [from, to];
        mLine.Enabled = true;
    }
    public void Hide() => mLine.Enabled = false;
    public void Destroy() => mLine.Node.Destroy();
}
