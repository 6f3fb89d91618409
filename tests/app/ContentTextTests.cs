using System.Text.RegularExpressions;

namespace Vorrelund.Tests;

/// The texts of the game in its three languages.
public class ContentTextTests
{
    [Fact]
    public void AllLanguagesHaveTheSameTextsWithTheSamePlaces()
    {
        var english = Read("TextData_en");
        foreach (var other in new[] { Read("TextData"), Read("TextData_tw") })
        {
            Assert.Equal(english.Keys.Order(), other.Keys.Order());
            Assert.All(english, text => Assert.Equal(Places(text.Value), Places(other[text.Key])));
        }
        var named = typeof(TextDefines).GetFields().Select(field => (uint)field.GetRawConstantValue()!).Where(id => id != TextDefines.TEXT_NONE);
        Assert.Empty(named.Except(english.Keys));
    }

    [Fact]
    public void NobodyMayCallHimselfAnAdministrator()
    {
        using var game = Game.Start();
        BlockedTextDataManager.Instance.Load(new Bundle("Data/database").Get<string>(BlockedTextDataManager.Instance.Asset));
        Assert.All(new[] { "Wren", "Marlow", "云雀", "Cassandra" }, name => Assert.True(BlockedTextDataManager.Instance.IsValid(name)));
        Assert.All(new[] { "Administrator7", "营地客服" }, name => Assert.False(BlockedTextDataManager.Instance.IsValid(name)));
    }

    private static string[] Places(string text) => [.. Regex.Matches(text, @"\{\d\}|<\w*|\\n").Select(match => match.Value).Order()];

    private static Dictionary<uint, string> Read(string name)
    {
        using var game = Game.Start();
        return new Bundle("Data/database").Get<string>(name).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t', 2)).ToDictionary(pair => uint.Parse(pair[0]), pair => pair[1]);
    }
}
