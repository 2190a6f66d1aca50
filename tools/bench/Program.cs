/*
 * Runs the benches named in the arguments, or all of them, or plays one session as the child
 * process of GameBench. It ends with 0, with 1 when a budget was exceeded, or with 2 when no name
 * fits.
 */
using System.Reflection;
using Bench;

Engine.Log.Written += static entry =>
{
    if (entry.Level == Engine.LogLevel.Error) Console.Error.WriteLine(entry);
};
if (args is [GameProcess.Command, var folder, var size])
{
    GameProcess.Run(folder, size);
    return Figures.IsOverBudget ? 1 : 0;
}

// A bench must be public, static and without parameters, since it is invoked with none.
var benches = Assembly.GetExecutingAssembly().GetTypes()
    .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public))
    .Select(static method => (method.GetCustomAttribute<BenchAttribute>()?.Name, Run: method))
    .Where(static bench => bench.Name != null)
    .OrderBy(static bench => bench.Name, StringComparer.Ordinal)
    .ToList();

var chosen = args.Length == 0 ? benches : benches.Where(bench => args.Contains(bench.Name)).ToList();
if (chosen.Count == 0)
{
    Console.Error.WriteLine($"Give the names of benches, or none for all: {string.Join(", ", benches.Select(static bench => bench.Name))}");
    return 2;
}
foreach (var (name, run) in chosen)
{
    Console.WriteLine($"-- {name}");
    run.Invoke(null, null);
    Engine.World.Reset();
}
return Figures.IsOverBudget ? 1 : 0;
