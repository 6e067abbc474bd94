/*
 * Parses the command line once, in the constructor, into properties that the program reads
 * afterwards. Options are taken from left to right, and those with a value take the next argument.
 * Pictures and taps are collected as timed actions, which --after can change while they are still
 * in the order of the command line; they are sorted by time at the end. Wrong input throws an
 * ArgumentException whose message is meant for the user.
 */
using System.Globalization;
using System.Numerics;

namespace Engine.Desktop;

/// <summary>The options of the command line.</summary>
sealed class Options
{
    public const string Help = """
        --scene NAME         start in this scene
        --style STYLE        use the Classic or Modern style, whatever the settings say
        --size WIDTHxHEIGHT  set the size of the window or screenshot
        --picture FILE.png   save a screenshot without opening a window, then quit
        --tap X,Y            tap at this position without opening a window; 0,0 is the lower left corner, 1,1 the upper right
        --after SECONDS      set when the preceding --picture or --tap happens, counted from the start (default: 1, or with the one before it)
        --lacks LANGUAGE     list the texts that are not translated into this language, then quit
        --components TEXT    describe the scene components whose name or summary contains this text, then quit
        --log                print all log messages, not only warnings and errors
        --help               print this list
        """;

    /// <summary>Largest width and height in pixels: many GPUs support no larger images.</summary>
    const int MaxImageSize = 16384;

    public enum Kind { Picture, Tap }
    /// <summary>
    /// File belongs to pictures and Position to taps. Position is a fraction of the display's size,
    /// counted from the lower left corner.
    /// </summary>
    public record Action(Kind Kind, float Time, string File = null, Vector2 Position = default);

    public string Scene { get; private set; }
    public Clv.Epoch? Style { get; private set; }
    public (int width, int height)? Size { get; private set; }
    /// <summary>Sorted by time.</summary>
    public List<Action> Actions { get; private set; } = [];
    public string ComponentSearchText { get; private set; }
    public string LanguageToCheck { get; private set; }
    public bool WantsHelp { get; private set; }
    public bool IsVerbose { get; private set; }
    /// <summary>
    /// Also true if there are only taps, because they run without a visible window, too.
    /// </summary>
    public bool TakesScreenshots => Actions.Count > 0;

    public Options(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            // Advances the loop's own index, so the value is not read as an option afterwards, and
            // arguments[i] is the value from then on.
            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value");
            // An action without --after happens together with the one before it: in "--picture
            // a.png --after 3 --tap 0.5,0.5", the tap gets the time 3 as well.
            float defaultTime = Actions.Count > 0 ? Actions[^1].Time : 1;
            switch (name)
            {
                case "--help": WantsHelp = true; break;
                case "--components": ComponentSearchText = Next(); break;
                case "--lacks": LanguageToCheck = Next(); break;
                case "--log": IsVerbose = true; break;
                case "--scene": Scene = Next(); break;
                case "--style": Style = ParseStyle(Next()); break;
                case "--size":
                    var (width, height) = ParsePair(Next(), 'x');
                    // Written as a negated range so that NaN, which parses as a number, is
                    // rejected: its comparisons are all false.
                    if (!(width is >= 1 and <= MaxImageSize && height is >= 1 and <= MaxImageSize)) throw new ArgumentException($"Invalid size \"{arguments[i]}\": width and height must be between 1 and {MaxImageSize}");
                    // Fractions are cut off: 800.9 becomes 800.
                    Size = ((int)width, (int)height);
                    break;
                case "--picture": Actions.Add(new Action(Kind.Picture, defaultTime, RequirePngFile(Next()))); break;
                case "--tap":
                    var (x, y) = ParsePair(Next(), ',');
                    if (!(x is >= 0 and <= 1 && y is >= 0 and <= 1)) throw new ArgumentException($"--tap needs two numbers from 0 to 1, not \"{arguments[i]}\"");
                    Actions.Add(new Action(Kind.Tap, defaultTime, Position: new Vector2(x, y)));
                    break;
                // Replaces the last action with a copy, because it is the preceding one only until
                // the list is sorted.
                case "--after" when Actions.Count > 0: Actions[^1] = Actions[^1] with { Time = ParseNumber(Next()) }; break;
                case "--after": throw new ArgumentException("--after needs a --picture or --tap before it");
                default: throw new ArgumentException($"Unknown option \"{name}\"");
            }
        }
        // OrderBy is stable, so actions with equal times keep the order of the command line.
        Actions = [.. Actions.OrderBy(a => a.Time)];
    }

    static string RequirePngFile(string file) => file.EndsWith(".png", StringComparison.OrdinalIgnoreCase) ? file : throw new ArgumentException($"--picture needs a .png file, not \"{file}\"");

    /// <summary>
    /// Requires exactly one separator, in lower case for sizes: "800x600" gives (800, 600), while
    /// "800" and "1,2,3" throw.
    /// </summary>
    static (float, float) ParsePair(string text, char separator)
    {
        var parts = text.Split(separator);
        return parts.Length == 2 ? (ParseNumber(parts[0]), ParseNumber(parts[1])) : throw new ArgumentException($"\"{text}\" must be two numbers separated by \"{separator}\"");
    }

    /// <summary>Accepts only names, not the numbers behind them.</summary>
    public static Clv.Epoch ParseStyle(string text) =>
        Enum.GetValues<Clv.Epoch>().Cast<Clv.Epoch?>().FirstOrDefault(style => text.Equals($"{style}", StringComparison.OrdinalIgnoreCase)) ?? throw new ArgumentException($"Unknown style \"{text}\": use Classic or Modern");

    /// <summary>
    /// The invariant culture reads "0.5" in the same way on systems that use a decimal comma.
    /// </summary>
    public static float ParseNumber(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new ArgumentException($"\"{text}\" is not a number");
}
