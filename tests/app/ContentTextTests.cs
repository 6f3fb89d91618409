using System.Reflection;
using System.Text.RegularExpressions;

namespace Vorrelund.Tests;

/// <summary>The texts of the game in its three languages.</summary>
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
        var unknown = TextConstants().Where(constant => !english.ContainsKey(constant.Id))
            .Select(constant => $"{constant.Name}: there is no text {constant.Id}");
        Assert.True(!unknown.Any(), string.Join('\n', unknown));
    }

    /// <summary>Constants that name a text begin with "Text", so that none is forgotten here.</summary>
    private static IEnumerable<(string Name, uint Id)> TextConstants()
        => from type in new[] { typeof(Main).Assembly, typeof(Server.Servers).Assembly }.SelectMany(assembly => assembly.GetTypes())
           from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where field.IsLiteral && field.FieldType == typeof(uint) && field.Name.StartsWith("Text", StringComparison.OrdinalIgnoreCase)
           let id = (uint)field.GetRawConstantValue()!
           where id != TextDefines.TEXT_NONE
           select ($"{type.Name}.{field.Name}", id);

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
