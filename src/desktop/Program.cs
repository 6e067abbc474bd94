using Engine.Desktop;
using Engine;

WindowsTerminal.Join();
Options options;
try
{
    options = new Options(args);
}
catch (ArgumentException failure)
{
    Console.Error.WriteLine($"{failure.Message}\n\n{Options.Help}");
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

if (!Directory.Exists(Resources.Folder))
{
    MissingContent.Report(unattended: options.TakesPictures || options.Lacks != null);
    return 1;
}

if (options.Lacks != null)
{
    Terminal.Listen();
    Clv.Game.Prepare();
    if (Resources.Find<Clv.LocLanguage>(options.Lacks) is not { } language) return 2;
    foreach (string text in Clv.Untranslated.In(language)) Console.WriteLine(text);
    return 0;
}

// Taking pictures never touches the player's saves.
if (options.TakesPictures && Environment.GetEnvironmentVariable("CLVDATA") == null)
    Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);
Clv.DebugManager.logsThisRun = options.IsTalkative;
Terminal.Listen(Clv.DebugManager.LoggingEnabled);
Clv.Game.Prepare();
Clv.GameSettings.epochOfThisRun = options.Style;
var memory = options.TakesPictures ? new WindowMemory() : WindowMemory.Read();
// What fails here is told when somebody needs it.
var reading = Task.Run(Clv.FirstScenes.ReadAhead);
using var window = new Window(Clv.Game.Title, options.Size ?? memory.Size, options.TakesPictures);
Task.WaitAny(reading);
if (!options.TakesPictures) Icon.Give(window);
if (window.Painter == null) return 1;
window.ChooseFullScreenSize(memory.FullScreenSize);
if (memory.FullScreen && options.Size == null) Devices.Display.Request(Devices.Display.Width, Devices.Display.Height, true);
Stage.Painter = window.Painter;
if (!Stage.Enter(options.Scene ?? Clv.Game.FirstScene)) return 1;
if (options.TakesPictures) return Pictures.Take(window, options.Actions) ? 0 : 1;
Play.Run(window, memory);
Clv.SaveGame.Leave();
return 0;
