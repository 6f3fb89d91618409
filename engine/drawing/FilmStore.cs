/*
 * Hands out films by size and quality, and disposes of those that nobody asked for since the last
 * EndFrame, which therefore belongs after the frame's last Get.
 */
namespace Vorrelund.Engine;

/// One film for each size of picture that is in use.
internal sealed class FilmStore(ShaderLibrary shaders, ScreenPass screen)
{
    private readonly List<Film> mFilms = [];

    public Film Get(int width, int height)
    {
        var film = mFilms.Find(known => known.Fits(width, height, Quality.Now));
        if (film == null) mFilms.Add(film = new Film(width, height, Quality.Now, shaders, screen));
        film.Used = true;
        return film;
    }

    public void EndFrame()
    {
        // Backwards, so that RemoveAt moves only films already looked at.
        for (int i = mFilms.Count - 1; i >= 0; i--)
        {
            var film = mFilms[i];
            if (film.Used)
            {
                film.Used = false;
                continue;
            }
            film.Dispose();
            mFilms.RemoveAt(i);
        }
    }
}
