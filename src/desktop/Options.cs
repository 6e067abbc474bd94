using System.Globalization;
using System.Numerics;

namespace Engine.Desktop;

/// <summary>The options of the command line.</summary>
sealed class Options
{
    public const string Help = """
        --scene NAME             begin there instead of at the beginning
        --style Classic          in that style of the interface, or in the Modern one, whatever the player has chosen
        --size 1280x720          size of the picture
        --picture FILE.png       draw without a window, write what is seen, and end
        --tap X,Y                tap there, in shares of the picture from the lower left
        --after SECONDS          when the --picture or --tap before it happens: 1 second after the start, or with the one before
        --lacks german           list the texts that are not translated into that language yet, and end
        --log                    say everything that the game notes, not only what goes wrong
        """;

    /// <summary>In pixels. GPUs support no larger images.</summary>
    const int Most = 16384;

    public enum Kind { Picture, Tap }
    public record Action(Kind Kind, float Time, string File = null, Vector2 Place = default);

    public string Scene { get; private set; }
    public Clv.Epoch? Style { get; private set; }
    public (int width, int height)? Size { get; private set; }
    /// <summary>Sorted by time.</summary>
    public List<Action> Actions { get; private set; } = [];
    public string Lacks { get; private set; }
    public bool WantsHelp { get; private set; }
    public bool IsTalkative { get; private set; }
    public bool TakesPictures => Actions.Count > 0;

    public Options(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            string name = arguments[i];
            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value");
            float before = Actions.Count > 0 ? Actions[^1].Time : 1;
            switch (name)
            {
                case "--help": WantsHelp = true; break;
                case "--lacks": Lacks = Next(); break;
                case "--log": IsTalkative = true; break;
                case "--scene": Scene = Next(); break;
                case "--style": Style = StyleOf(Next()); break;
                case "--size":
                    var (width, height) = Pair(Next(), 'x');
                    if (!(width is >= 1 and <= Most && height is >= 1 and <= Most)) throw new ArgumentException($"No picture has the size \"{arguments[i]}\"");
                    Size = ((int)width, (int)height);
                    break;
                case "--picture": Actions.Add(new Action(Kind.Picture, before, Next())); break;
                case "--tap":
                    var (x, y) = Pair(Next(), ',');
                    Actions.Add(new Action(Kind.Tap, before, Place: new Vector2(x, y)));
                    break;
                case "--after" when Actions.Count > 0: Actions[^1] = Actions[^1] with { Time = Number(Next()) }; break;
                default: throw new ArgumentException($"\"{name}\" is not understood");
            }
        }
        Actions = [.. Actions.OrderBy(a => a.Time)];
    }

    static (float, float) Pair(string text, char between)
    {
        var parts = text.Split(between);
        return parts.Length == 2 ? (Number(parts[0]), Number(parts[1])) : throw new ArgumentException($"\"{text}\" should be two numbers with \"{between}\" between them");
    }

    /// <summary>Accepts only names, not the numbers behind them.</summary>
    public static Clv.Epoch StyleOf(string text) =>
        Enum.GetValues<Clv.Epoch>().Cast<Clv.Epoch?>().FirstOrDefault(style => text.Equals($"{style}", StringComparison.OrdinalIgnoreCase)) ?? throw new ArgumentException($"There is no style \"{text}\"");

    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new ArgumentException($"\"{text}\" is no number");
}
