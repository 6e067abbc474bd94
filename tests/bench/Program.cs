/*
 * Runs the benchmarks named in the arguments, or all of them, in their order, and prints the
 * median of each beside its limit. With "--itself" it is the new process of one benchmark, and
 * ends after that one's result.
 */
using System.Diagnostics;
using Bench;
using Engine.Desktop;

// Set before the game is prepared; processes started later inherit it.
if (Environment.GetEnvironmentVariable("CLVDATA") == null)
    Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);

ConsoleLog.Start();

var benchmarks = typeof(Benchmark).Assembly.GetTypes()
    .Where(t => t.IsSubclassOf(typeof(Benchmark)) && !t.IsAbstract && (args.Length == 0 || args.Contains(t.Name)))
    .Select(t => (Benchmark)Activator.CreateInstance(t))
    .OrderBy(r => r.Order)
    .ToList();

// Benchmarks that need the Classic style select it themselves.
Clv.GameSettings.DefaultEpoch = Clv.Epoch.Modern;

// The name before it has already filtered the list, so the first entry is the one asked for.
if (args is [_, "--itself"])
{
    ((NewProcessBenchmark)benchmarks[0]).RunInNewProcess();
    return;
}

const int Runs = 7;
Clv.Game.Prepare();
TypeRegistry.Register(typeof(Benchmark).Assembly);

Console.WriteLine($"{"",-70}{"median",10}{"limit",10}");
foreach (var benchmark in benchmarks)
{
    benchmark.Prepare();
    for (var warmUp = Stopwatch.StartNew(); benchmark.WarmsUp && warmUp.Elapsed.TotalSeconds < 0.5;) benchmark.Run();
    var results = Enumerable.Range(0, Runs).Select(_ => benchmark.Run()).Order().ToArray();
    // The fourth of seven sorted results, so that a few outliers don't count.
    double median = results[Runs / 2];
    Console.WriteLine($"{benchmark.Description,-70}{median,10:0.###}{benchmark.Limit,10:0.###} {benchmark.Unit}{(median > benchmark.Limit ? "  OVER THE LIMIT" : "")}");
}
