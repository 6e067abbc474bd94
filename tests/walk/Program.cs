using Engine.Desktop;
using Walks;

if (args.Length == 0 || args[0].StartsWith("--"))
{
    Console.Error.WriteLine("dotnet run --project tests/walk -- FILE... [--pictures FOLDER]");
    return 2;
}
Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);
Terminal.Listen();
Clv.Game.Prepare();
int at = Array.IndexOf(args, "--pictures");
string folder = at >= 0 && at + 1 < args.Length ? args[at + 1] : null;
using var window = folder == null ? null : new Window("", (1280, 720), true);

int failed = 0;
foreach (string file in at < 0 ? args : args[..at])
{
    try
    {
        new Walk(file) { TakesPicture = window == null ? null : Draw }.Play();
        Console.WriteLine($"{file}: all as expected");
    }
    catch (WalkFailure failure)
    {
        Console.WriteLine(failure.Message);
        failed++;
    }
}
return failed == 0 ? 0 : 1;

void Draw(string name)
{
    string path = Path.Combine(folder, name + ".png");
    Pictures.Take(window, path);
    Console.WriteLine(path);
}
