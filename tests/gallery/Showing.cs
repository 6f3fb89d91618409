namespace Vorrelund.Gallery;

/// <summary>Opens an exhibit and, if asked, leaves with its picture: after the given time, or else when its windows have appeared.</summary>
internal sealed class Showing(Exhibit exhibit, string? picture, float? after) : Component
{
    private const float LongestFade = 15;

    protected override void OnAdded()
    {
        // Pictures judge the look, so they are fine even without a GPU.
        if (picture != null && System.Environment.GetEnvironmentVariable("VORRELUND_QUALITY") == null) Game.FinePicture = true;
        Input.IgnoresMouse = picture != null;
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
        yield return after ?? 1;
        for (double end = Game.Time + LongestFade; after == null && Game.Time < end && GUISystem.Instance.HasFadingEntity();) yield return 0;
        Game.SaveScreenshot(picture);
        yield return 0;
        yield return 0;
        Game.Quit();
    }
}
