/*
 * Turns each sounds.txt into products, one for each recipe whose loudness is not 0. Read parses
 * the whole file first, so a line it rejects throws before any product of that file comes out. The
 * samples are made only when a product's delegate runs: a new Track takes the lines in order, is
 * brought to the loudness and written out.
 */
namespace Vorrelund.Forge;

/// <summary>Makes the sounds that a bundle's sounds.txt describes.</summary>
internal static class SoundList
{
    /// <summary>Sounds of the loudness 0 are only parts of others.</summary>
    private sealed record Recipe(SourceLine Start, string Name, float Loudness, float Loop)
    {
        /// <summary>
        /// The order counts: Track.Add applies one after another, so a "cut" or "room" changes only
        /// the layers above it.
        /// </summary>
        public List<SoundLine> Lines { get; } = [];
    }

    public static IEnumerable<Product> Make(ContentFolder content)
    {
        foreach (var file in content.Take("sounds.txt"))
        {
            var all = Read(file);
            foreach (var recipe in all.Values.Where(recipe => recipe.Loudness != 0))
            {
                // Notes stand on lines of their own, so Source.Text lacks them and they are joined
                // in here.
                var key = string.Join('\n', recipe.Lines.Select(line => $"{line.Source.Text} {string.Join(' ', line.Notes)}"));
                bool music = recipe.Loop > 10;
                var path = $"{file.Bundle}/{recipe.Name}{(music ? ".ogg" : ".wav")}";
                yield return new Product(path, recipe.Start, $"{recipe.Loudness} {recipe.Loop}\n{key}", () =>
                {
                    var track = new Track(recipe.Loop, wide: music);
                    foreach (var line in recipe.Lines) track.Add(line);
                    track.Finish(recipe.Loudness);
                    return music ? SoundFile.Ogg(track) : SoundFile.Wav(track);
                });
            }
        }
    }

    /// <summary>
    /// An indented line adds to the latest recipe; "use" shares the SoundLine objects of a recipe
    /// above, without copying them.
    /// </summary>
    private static Dictionary<string, Recipe> Read(SourceFile file)
    {
        var all = new Dictionary<string, Recipe>();
        Recipe? recipe = null;
        // Recipes above the first "group" line get 0 and so make no file.
        float loudness = 0;
        foreach (var line in file.Lines)
        {
            var words = line.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            if (words[0] == "group") loudness = SoundLine.NumberOf(line, words[^1]);
            else if (line.Text[0] != ' ')
            {
                // Only a head of exactly three words loops, such as "wind loop 12s"; otherwise 0
                // means a sound that ends.
                float loop = words is [_, "loop", var length] ? SoundLine.NumberOf(line, length) : 0;
                recipe = new Recipe(line, words[0], loudness, loop);
                if (!all.TryAdd(recipe.Name, recipe)) throw line.Wrong($"{recipe.Name} stands here twice");
            }
            else if (recipe == null) throw line.Wrong("this line belongs to no sound");
            else if (words[0] == "use")
                recipe.Lines.AddRange((all.GetValueOrDefault(words[^1]) ?? throw line.Wrong("no such sound stands above")).Lines);
            else if (words[0] != "|") recipe.Lines.Add(new SoundLine(line));
            else if (recipe.Lines is [.., var melody]) melody.Notes.AddRange(words[1..]);
            else throw line.Wrong("these notes belong to no layer");
        }
        return all;
    }
}
