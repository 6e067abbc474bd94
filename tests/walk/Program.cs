using System.Globalization;
using Engine.Desktop;
using Walks;

if (args.Length == 0 || args[0].StartsWith("--"))
{
    Console.Error.WriteLine("dotnet run --project tests/walk -- FILE... [--style STYLE] [--language LANGUAGE] [--touch SECONDS] [--pictures FOLDER] [--words] [--sound FILE]");
    return 2;
}
Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);
Terminal.Listen();
Clv.Game.Prepare();
string folder = Named("--pictures");
var style = Enum.Parse<Clv.Epoch>(Named("--style") ?? "Modern", true);
float touch = float.Parse(Named("--touch") ?? "0", CultureInfo.InvariantCulture);
using var window = folder == null ? null : new Window("", (1280, 720), true);
var words = args.Contains("--words") ? new Words(window, folder) : null;
if (words != null) Stage.Painter = words;
using var ears = Named("--sound") is { } sound ? new Ears(sound) : null;

int failed = 0;
foreach (string file in args.TakeWhile(arg => !arg.StartsWith("--")))
{
    try
    {
        new Walk(file) { Style = style, Language = Named("--language"), Touch = touch, TakesPicture = window == null ? null : Draw }.Play();
        Console.WriteLine($"{file}: all as expected");
    }
    catch (WalkFailure failure)
    {
        Console.WriteLine(failure.Message);
        failed++;
    }
}
foreach (string line in (words?.Told() ?? []).Concat(ears?.Told() ?? []).Concat(ears?.TooLoud().Select(line => "Too loud: " + line) ?? [])) Console.WriteLine(line);
return failed == 0 ? 0 : 1;

string Named(string option) => Array.IndexOf(args, option) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

void Draw(string name)
{
    string path = Path.Combine(folder, name + ".png");
    Pictures.Take(window, path);
    if (words != null) Stage.Painter = words;
    Console.WriteLine(path);
}
