/*
 * Reads the options, then either answers a question on the terminal, takes screenshots or runs the
 * game. The modes that only print leave early, before a window is made. For the others, the game
 * is prepared first, then the window and its renderer, then the first scene is entered. The exit
 * code is 0 for success, 2 for wrong options or an unknown language, and 1 for other failures
 * handled here.
 */
using Engine.Desktop;
using Engine;

WindowsConsole.Attach();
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

// Comes before the check for missing content, so this mode is not stopped by it.
if (options.ComponentSearchText != null)
{
    Clv.Game.Prepare();
    var components = Clv.ComponentReference.Find(options.ComponentSearchText).ToList();
    if (components.Count == 0) Console.Error.WriteLine($"No component has \"{options.ComponentSearchText}\" in its name or summary");
    foreach (string component in components) Console.WriteLine(component);
    return 0;
}

if (MissingContent.Find() is { } message)
{
    MissingContent.Report(message, isUnattended: options.TakesScreenshots || options.LanguageToCheck != null);
    return 1;
}

if (options.LanguageToCheck != null)
{
    ConsoleLog.Start();
    Clv.Game.Prepare();
    if (Resources.Find<Clv.LocLanguage>(options.LanguageToCheck) is not { } language) return 2;
    foreach (string text in Clv.UntranslatedTexts.FindIn(language)) Console.WriteLine(text);
    return 0;
}

// Screenshots must not touch the player's saves. A folder that was set on purpose is used.
if (options.TakesScreenshots && Environment.GetEnvironmentVariable("CLVDATA") == null)
    Environment.SetEnvironmentVariable("CLVDATA", Directory.CreateTempSubdirectory("clv-").FullName);
Clv.DebugManager.ForceLogging = options.IsVerbose;
ConsoleLog.Start(Clv.DebugManager.LoggingEnabled);
Clv.Game.Prepare();
Clv.GameSettings.EpochOverride = options.Style;
// Screenshots start from default settings, so their size does not depend on the player's last
// window.
var windowSettings = options.TakesScreenshots ? new WindowSettings() : WindowSettings.Read();
// An exception in this task does not end the game, because WaitAny does not pass it on.
var preloading = Task.Run(Clv.FirstScenes.Preload);
using var window = new Window(Clv.Game.Title, options.Size ?? windowSettings.Size, options.TakesScreenshots);
// Preloading runs while the window is created, and has ended before the scene is entered.
Task.WaitAny(preloading);
if (!options.TakesScreenshots) Icon.Apply(window);
if (window.Renderer == null) return 1;
window.ChooseFullScreenSize(windowSettings.FullScreenSize);
// A size given on the command line takes precedence over the remembered full screen.
if (windowSettings.IsFullScreen && options.Size == null) Devices.Display.Request(Devices.Display.Width, Devices.Display.Height, true);
Stage.RenderBackend = window.Renderer;
if (!Stage.Enter(options.Scene ?? Clv.Game.FirstScene)) return 1;
if (options.TakesScreenshots) return Screenshots.Take(window, options.Actions) ? 0 : 1;
GameLoop.Run(window, windowSettings);
Clv.SaveGame.SyncAllOnExit();
return 0;
