namespace Vorrelund.Gallery;

/// Opens an exhibit and, if asked, leaves with its picture.
internal sealed class Showing(Exhibit exhibit, string? picture, float after) : Component
{
    protected override void OnAdded()
    {
        // Pictures judge the look, so they are fine even without a graphics card.
        if (picture != null && System.Environment.GetEnvironmentVariable("VORRELUND_QUALITY") == null) Game.FinePicture = true;
        if (exhibit.InTheGame) Node.Add(new Main());
        Node.Run(Show());
    }

    private IEnumerable<float> Show()
    {
        while (exhibit.InTheGame && GUISystem.Instance.GetEntity<GUIEntityLogin>() == null) yield return 0;
        Scene.World.Add(exhibit);
        exhibit.Open();
        if (picture == null) yield break;

        while (!exhibit.Ready) yield return 0;
        yield return after;
        Game.SavePicture(picture);
        yield return 0;
        yield return 0;
        Game.Quit();
    }
}
