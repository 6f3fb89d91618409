/*
 * Opens the templates of each bundle in the Data folder once per language and gathers what is
 * wrong into one list, so that a single run names all faults. Missing texts come in through the
 * Translate hook, texts that are too long from a look at the copy after one frame, and the rest
 * from the game's log.
 */
namespace Vorrelund.Tests;

/// <summary>
/// What nobody sees until a player opens that one window: a misspelt word, a missing picture or text, a text that is too long for its place.
/// </summary>
public class EveryTemplateTests
{
    [Theory]
    [InlineData("TextData")]
    [InlineData("TextData_en")]
    [InlineData("TextData_tw")]
    public void EveryTemplateOpensAndItsTextsFit(string language)
    {
        using var game = Game.Start();
        // A line is an id, a tab and the text; lines without a tab are skipped, and an id that
        // occurs twice throws here.
        var texts = new Bundle("Data/database").Get<string>(language).Split('\n')
            .Select(line => line.Split('\t')).Where(columns => columns.Length > 1).ToDictionary(columns => columns[0], columns => columns[1]);
        var problems = new List<string>();
        Text.Traditional = language == "TextData_tw";
        Text.Translate = id =>
        {
            if (texts.TryGetValue(id, out var text)) return text;
            problems.Add($"there is no text {id}");
            return id;
        };

        int opened = 0;
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Data")))
        {
            var bundle = new Bundle(file);
            foreach (var name in bundle.Names<Node>().Where(name => bundle.Source(name) != null))
            {
                var template = bundle.Get<Node>(name);
                // Scenes are read and counted too, though not copied, so a scene that cannot be
                // read still fails the test.
                opened++;
                if (!template.IsWidget) continue;          // a scene needs the running game around it
                var copy = template.Copy(Scene.Canvas);
                game.Frames(1);
                foreach (var text in copy.All<Text>().Where(text => text.Running && !text.Fits))
                    problems.Add($"{bundle.Name}/{name}: \"{text.Content}\" needs {text.PreferredWidth} x {text.PreferredHeight}, "
                        + $"\"{text.Node.Name}\" has {text.Node.Width} x {text.Node.Height}");
                copy.Destroy();
            }
        }
        problems.AddRange(Log.Problems);
        Assert.True(problems.Count == 0, string.Join("\n", problems));
        // Without this, a folder with no templates would pass.
        Assert.NotEqual(0, opened);
    }
}
