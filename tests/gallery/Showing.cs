namespace Vorrelund.Gallery;

/// Opens an exhibit and, if asked, leaves with its picture.
internal sealed class Showing(Exhibit exhibit, string? picture, float after) : Component
{
    protected override void OnAdded()
    {
        if (picture != null) Game.FinePicture = true;
        Scene.World.Add(exhibit);
        exhibit.Open();
        if (picture != null) Node.Run(TakePicture(picture));
    }

    private IEnumerable<float> TakePicture(string file)
    {
        yield return after;
        Game.SavePicture(file);
        yield return 0;
        yield return 0;
        Game.Quit();
    }
}
