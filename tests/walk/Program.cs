/*
 * Plays walkthrough files from the command line and reports whether each succeeds. The arguments
 * are read and checked in full before the game is prepared, so a mistake ends the run with exit
 * code 2 before anything is played. The files then play one after another in the same process,
 * sharing one optional window, layout check and recorder, whose figures therefore add up over all
 * files. The exit code is 1 if a walkthrough failed, otherwise 0.
 */
using Engine.Desktop;
using Walks;

var files = new List<string>();
string folder = null, language = null, sound = null;
var style = Clv.Epoch.Modern;
float touch = 0;
bool checksLayout = false;
try
{
    for (int i = 0; i < args.Length; i++)
    {
        string name = args[i];
        // Moves the loop's own index, so the value is not read again as an option or file: for
        // "--touch 0.25", i goes from 0 to 1 here and the loop continues at 2.
        string Next() => ++i < args.Length ? args[i] : throw new ArgumentException($"{name} needs a value");
        switch (name)
        {
            case "--style": style = Options.ParseStyle(Next()); break;
            // Next() has already moved i, so args[i] is the value just checked.
            case "--language": language = Clv.LanguageNames.all.Contains(Next()) ? args[i] : throw new ArgumentException($"There is no language \"{args[i]}\""); break;
            case "--touch": touch = Options.ParseNumber(Next()); break;
            // An output path that cannot be written has to fail now, not after playing.
            case "--pictures": Directory.CreateDirectory(folder = Next()); break;
            case "--layout": checksLayout = true; break;
            case "--sound": File.Create(sound = Next()).Dispose(); break;
            case ['-', '-', ..]: throw new ArgumentException($"Unknown option \"{name}\"");
            default: files.Add(File.Exists(name) ? name : throw new ArgumentException($"There is no file \"{name}\"")); break;
        }
    }
    if (files.Count == 0) throw new ArgumentException("Which walkthrough?");
}
catch (Exception failure) when (failure is ArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"""
        {failure.Message}

        dotnet run --project tests/walk -- FILE... [OPTIONS]
        --style STYLE        play in the Classic or Modern style, unless the file selects one
        --language LANGUAGE  play in this language
        --touch SECONDS      play with a finger, and let each tap take this long
        --pictures FOLDER    save the screenshots
        --layout             count how often dialog windows cover a speaker or the player character; with --pictures, save examples
        --sound FILE.wav     record the sound, and list when each sound starts and ends
        """);
    return 2;
}
Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);
ConsoleLog.Start();
Clv.Game.Prepare();
using var window = folder == null ? null : new Window("", (1280, 720), true);
// Without a folder the window is null, and the check only counts faults.
var layoutCheck = checksLayout ? new DialogLayoutCheck(window, folder) : null;
if (layoutCheck != null) Stage.RenderBackend = layoutCheck;
using var recorder = sound == null ? null : new AudioRecorder(sound);

int failed = 0;
foreach (string file in files)
{
    // A failed walkthrough does not stop the later ones. Other exceptions are not caught and end
    // the run.
    try
    {
        new Walk(file) { Style = style, Language = language, Touch = touch, TakeScreenshot = window == null ? null : Draw }.Play();
        Console.WriteLine($"{file}: all as expected");
    }
    catch (WalkFailure failure)
    {
        Console.WriteLine(failure.Message);
        failed++;
    }
}
// Loud passages are printed but do not change the exit code.
foreach (string line in (layoutCheck?.GetReport() ?? []).Concat(recorder?.GetReport() ?? []).Concat(recorder?.FindLoudPassages().Select(line => "Too loud: " + line) ?? [])) Console.WriteLine(line);
return failed == 0 ? 0 : 1;

void Draw(string name)
{
    string path = Path.Combine(folder, name + ".png");
    Screenshots.Take(window, path);
    // The screenshot has removed it.
    if (layoutCheck != null) Stage.RenderBackend = layoutCheck;
    Console.WriteLine(path);
}
