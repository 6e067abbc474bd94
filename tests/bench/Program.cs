using System.Diagnostics;
using Bench;
using Engine.Desktop;

if (Environment.GetEnvironmentVariable("CLVDATA") == null)
    Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);

ConsoleLog.Start();

var rows = typeof(Benchmark).Assembly.GetTypes()
    .Where(t => t.IsSubclassOf(typeof(Benchmark)) && !t.IsAbstract && (args.Length == 0 || args.Contains(t.Name)))
    .Select(t => (Benchmark)Activator.CreateInstance(t))
    .OrderBy(r => r.Order)
    .ToList();

// Benchmarks of the Classic style select it themselves.
Clv.GameSettings.defaultEpoch = Clv.Epoch.Modern;

if (args is [_, "--itself"])
{
    ((NewProcessBenchmark)rows[0]).RunInNewProcess();
    return;
}

const int Runs = 7;
Clv.Game.Prepare();
TypeRegistry.Register(typeof(Benchmark).Assembly);

Console.WriteLine($"{"",-70}{"median",10}{"limit",10}");
foreach (var row in rows)
{
    row.Prepare();
    for (var warm = Stopwatch.StartNew(); row.WarmsUp && warm.Elapsed.TotalSeconds < 0.5;) row.Run();
    var all = Enumerable.Range(0, Runs).Select(_ => row.Run()).Order().ToArray();
    double median = all[Runs / 2];
    Console.WriteLine($"{row.Description,-70}{median,10:0.###}{row.Limit,10:0.###} {row.Unit}{(median > row.Limit ? "  OVER THE LIMIT" : "")}");
}
