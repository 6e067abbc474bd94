/*
 * Builds the report that ReadSettingsFromFile logs after loading, with one line for each fact,
 * appended in order to a single StringBuilder by the local function Add. It reads main and the
 * display, so both have to exist before the call.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Clv;

public partial class GameSettings
{
    /// <summary>Describes the machine, the screen and the settings for the log.</summary>
    public static string GetSystemInfo()
    {
        var screen = Devices.Display;
        var text = new StringBuilder();
        Add("Time", TimeUtils.Elapsed());
        Add("Game version", GameStateManager.LoadManifest().version.Trim());
        Add("OS", RuntimeInformation.OSDescription);
        Add("Using DirectX", main.isDirectX ? "yes" : "no");
        Add("Graphics device name", screen.Graphics);
        Add("Graphics device version", screen.GraphicsVersion);
        // Fixed text and not a query, like the z-buffer, processor frequency, display count and
        // sdk lines.
        Add("Graphics shader level", "3.3");
        Add("Reverse z-buffer", false);
        Add("Processor type", RuntimeInformation.ProcessArchitecture);
        Add("Processor count", Environment.ProcessorCount);
        Add("Processor freq", "unknown");
        Add("Screen resolution", $"{screen.Width}x{screen.Height}");
        Add("Fullscreen", screen.IsFullScreen);
        Add("Display count", 1);
        Add("Steam sdk enabled", "no");
        Add("Gog sdk enabled", "no");
        Add("Display 0", $"system: {screen.Width}x{screen.Height}, rendering: {View.width}x{View.height}");
        Add("Mouse present", InputHelp.mousePresent);
        Add("Controller count", InputHelp.gamepadCount);
        if (InputHelp.gamepadPresent) Add("Controller 0", InputHelp.CurrentGamepad.Name);
        Add("Save path", Path.GetFullPath(GetSettingsFilePath()));
        // Goes through the Write delegates of the settings table, so the log shows the values in
        // force, in the same form as in the file.
        foreach (var (name, value) in GetSettingsDict()) Add("settings.clv: " + name, value);
        Add("Supported resolutions", string.Concat(screen.Resolutions.Select(r => $"{r.width}x{r.height} ")));
        return text.ToString();

        // A bool appears as "True" or "False", as in "[CLV] Fullscreen: False", and null as
        // nothing after the colon.
        void Add(string name, object value) => text.Append($"[CLV] {name}: {value}\n");
    }
}
