/*
 * Reads the command line, finds the exhibit in Catalogue and runs the game with a Showing around
 * it. Bad input ends in Complain, which prints a line and gives exit code 1 before a window opens.
 */
using System.Globalization;
using Vorrelund.Gallery;

// Gives null if the name is missing or is the last argument, with no value behind it.
string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

int Complain(string what)
{
    Console.Error.WriteLine(what);
    return 1;
}

if (args.Length == 0 || args[0].StartsWith('-'))
    return Complain($"""
        ./show NAME [--picture FILE] [--size 1280x720] [--after SECONDS] [--at X,Z]
        Windows and scenes: {string.Join(", ", Catalogue.Names)}
        Maps: {string.Join(", ", Catalogue.Maps)}
        Models: {string.Join(", ", Catalogue.Models)}
        """);
if (Catalogue.Find(args[0]) is not { } exhibit) return Complain($"There is no \"{args[0]}\" to show. Without a name, ./show lists what there is.");

var sides = (Option("--size") ?? "1280x720").Split('x');
// Parsing as ushort refuses negative sides and those above 65535; the product catches a zero.
if (sides.Length != 2 || !ushort.TryParse(sides[0], out var width) || !ushort.TryParse(sides[1], out var height) || width * height == 0)
    return Complain("A size looks like 1280x720.");
if (!float.TryParse(Option("--after") ?? "1", CultureInfo.InvariantCulture, out float after)) return Complain("--after takes seconds, such as 2.5.");
if (Option("--at") is { } place)
{
    if (place.Split(',') is not [var x, var z] || !float.TryParse(x, CultureInfo.InvariantCulture, out float east)
        || !float.TryParse(z, CultureInfo.InvariantCulture, out float north)) return Complain("A place looks like 14,74.");
    exhibit.At = new Vector3(east, 0, north);
}

var picture = Option("--picture");
// An old picture must go first, or the check in the last line would take it for a new one.
if (File.Exists(picture)) File.Delete(picture);
// The default of 1 only satisfies the parser. Without --after, Showing gets null and also waits
// for fading windows.
Game.Run(new Showing(exhibit, picture, Option("--after") == null ? null : after), $"Vorrelund: {args[0]}", width, height);
return picture == null || File.Exists(picture) ? Environment.ExitCode : 1;
