namespace Vorrelund.Gallery;

/// The theme on one page: every part in every state. Keep it open while you write a window.
public class Parts : Exhibit
{
    private static readonly string[] sQualities = ["common", "uncommon", "rare", "epic", "legendary", "artifact"];

    public override void Open()
    {
        new Bundle("Data/login").Get<Node>("login").Copy(Scene.World);
        Scene.Camera.Blurred = true;
        var page = new Bundle("Data/gallery").Get<Node>("Parts").Copy(Scene.Canvas);
    }
}
