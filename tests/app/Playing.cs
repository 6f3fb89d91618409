namespace Vorrelund.Tests;

internal static class Playing
{
    /// Files are read in the background, so a game that waits for them needs real time too.
    public static void Until(this Game game, Func<bool> reached)
    {
        for (var end = DateTime.UtcNow.AddMinutes(2); !reached(); Thread.Sleep(1))
        {
            Assert.True(DateTime.UtcNow < end, "It did not happen within two minutes.");
            game.Frames(1);
        }
    }
}
