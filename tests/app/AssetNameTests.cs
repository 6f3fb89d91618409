using System.IO.Compression;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text;
using System.Text.RegularExpressions;

namespace Vorrelund.Tests;

/// <summary>An asset that is asked for in vain is logged, but only if a test gets there. This looks at every name in the client's code.</summary>
public partial class AssetNameTests
{
    /// <summary>Nodes that the code looks for in a scene or model, and does without.</summary>
    private static readonly string[] sOptional = ["VL_Lobby_2", "VL_Weapon_MachineGun_M249"];

    [Fact]
    public void EveryAssetThatTheCodeNamesExists()
    {
        var bundles = Directory.GetFiles("Data");
        string[] made = [.. bundles.SelectMany(NamesIn), .. bundles.Select(bundle => Path.GetFileName(bundle)), .. sOptional];
        string[] named = [.. Literals().Where(text => Name().Match(text).Value == text && text != "")];
        Assert.NotEmpty(named);

        // The code may add a number or a suffix.
        var missing = named.Where(name => !made.Any(asset => asset.StartsWith(name, StringComparison.OrdinalIgnoreCase))).ToArray();
        Assert.True(missing.Length == 0, $"No bundle has {string.Join(", ", missing)}");
    }

    /// <summary>The names of a bundle's files, and of the nodes and animations within its models, templates and graphs.</summary>
    private static List<string> NamesIn(string bundle)
    {
        using var zip = ZipFile.OpenRead(bundle);
        var names = zip.Entries.Select(entry => entry.Name).ToList();
        foreach (var entry in zip.Entries.Where(entry => Path.GetExtension(entry.Name) is ".glb" or ".xml" or ".graph"))
        {
            using var text = new StreamReader(entry.Open(), Encoding.Latin1);
            names.AddRange(Name().Matches(text.ReadToEnd()).Select(match => match.Value));
        }
        return names;
    }

    private static IEnumerable<string> Literals()
    {
        using var program = new PEReader(File.OpenRead(typeof(Main).Assembly.Location));
        var metadata = program.GetMetadataReader();
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = metadata.GetNextHandle(text))
            yield return metadata.GetUserString(text);
    }

    [GeneratedRegex(@"VL_[A-Za-z0-9_]+")]
    private static partial Regex Name();
}
