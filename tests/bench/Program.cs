using System.Diagnostics;
using System.Reflection;
using Vorrelund.Bench;

// Each benchmark runs in a process of its own, so that none finds the code warmed up by another. "Bench" may be left off a name.
if (args is [StartBench.GameArgument or StartBench.BareArgument])
{
    if (args[0] == StartBench.GameArgument) StartBench.UntilHall();
    else StartBench.UntilWindow();
    return 0;
}
var program = Assembly.GetExecutingAssembly();
var all = program.GetTypes().Where(type => type.IsSubclassOf(typeof(Benchmark)) && !type.IsAbstract).OrderBy(type => type.Name)
    .ToDictionary(type => type.Name.Replace("Bench", ""), StringComparer.OrdinalIgnoreCase);
string[] chosen = args.Length > 0 ? [.. args.Select(name => name.Replace("Bench", "", StringComparison.OrdinalIgnoreCase))] : [.. all.Keys];
if (!chosen.All(all.ContainsKey))
{
    Console.Error.WriteLine($"The benchmarks are: {string.Join(", ", all.Keys)}");
    return 1;
}
if (chosen is [var only])
{
    Console.WriteLine($"\n{all[only].Name}");
    ((Benchmark)Activator.CreateInstance(all[only])!).Run();
    return Environment.ExitCode;
}

int failed = 0;
foreach (var name in chosen)
{
    using var alone = Process.Start("dotnet", [program.Location, name]);
    alone.WaitForExit();
    if (alone.ExitCode != 0) failed++;
}
return failed;
