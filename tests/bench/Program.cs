using System.Diagnostics;
using Bench;
using Engine.Desktop;

if (Environment.GetEnvironmentVariable("CLVDATA") == null)
    Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);

Terminal.Listen();

// Started by the row that measures starts.
if (args is [FromStart.Word])
{
    Clv.Game.Prepare();
    using var first = new Window("", (1280, 720), true);
    Stage.Painter = first.Painter;
    Stage.Enter(Clv.Game.FirstScene);
    first.Painter?.Begin();
    Stage.Step();
    first.Show();
    Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds.ToString(System.Globalization.CultureInfo.InvariantCulture));
    return;
}

const int Runs = 7;
Clv.Game.Prepare();
Types.Register(typeof(Row).Assembly);
var rows = typeof(Row).Assembly.GetTypes()
    .Where(t => t.IsSubclassOf(typeof(Row)) && !t.IsAbstract && (args.Length == 0 || args.Contains(t.Name)))
    .Select(t => (Row)Activator.CreateInstance(t))
    .OrderBy(r => r.Place);

Console.WriteLine($"{"",-70}{"median",10}{"at most",10}");
foreach (var row in rows)
{
    row.Prepare();
    var all = Enumerable.Range(0, Runs).Select(_ => row.Run()).Order().ToArray();
    double median = all[Runs / 2];
    Console.WriteLine($"{row.What,-70}{median,10:0.###}{row.Limit,10:0.###} {row.Unit}{(median > row.Limit ? "  TOO MUCH" : "")}");
}
