using System.Globalization;
using Vorrelund.Gallery;

string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

var exhibit = args.Length > 0 ? Catalogue.Find(args[0]) : null;
if (exhibit == null)
{
    Console.Error.WriteLine("./show NAME [--picture FILE] [--size 1280x720] [--after SECONDS]\n" + string.Join("\n", Catalogue.Names));
    return 1;
}
var size = (Option("--size") ?? "1280x720").Split('x').Select(part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
var after = float.Parse(Option("--after") ?? "1", CultureInfo.InvariantCulture);
Game.Run(new Showing(exhibit, Option("--picture"), after), $"Vorrelund: {args[0]}", size[0], size[1]);
return Environment.ExitCode;
