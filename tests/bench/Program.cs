using System.Reflection;
using Vorrelund.Bench;

// bench [NAME ...]: measures and prints one line for each figure, with its target beside it.
if (args is [StartBench.Argument])
{
    StartBench.UntilLogin();
    return;
}
var all = Assembly.GetExecutingAssembly().GetTypes().Where(type => type.IsSubclassOf(typeof(Benchmark))).OrderBy(type => type.Name).ToArray();
foreach (var type in all)
{
    if (args.Length > 0 && !args.Contains(type.Name, StringComparer.OrdinalIgnoreCase)) continue;
    Console.WriteLine($"\n{type.Name}");
    ((Benchmark)Activator.CreateInstance(type)!).Run();
}
