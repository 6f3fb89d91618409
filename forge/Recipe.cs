namespace Vorrelund.Forge;

/// <summary>Looks through content/ and names the files that it can make from what stands there.</summary>
internal delegate IEnumerable<Product> Recipe(ContentFolder content);

/// <summary>
/// A file of a bundle that the forge makes, such as "sound/Door_Open.wav". The same key always gives the same bytes.
/// Line is where a person would change it.
/// </summary>
internal sealed record Product(string Path, SourceLine Line, string Key, Func<byte[]> Make);
