namespace Clv;

/// <summary>A symbol from the symbol font on the Classic screen, in the size of its group. Both styles use its table.</summary>
public class Symbol : Fragspace
{
    /// <summary>Glyphs of the symbol font by name.</summary>
    public static readonly IReadOnlyDictionary<string, string> lookup = new Dictionary<string, string>
    {
        ["Circle"] = "0", ["Alert"] = "1", ["Question"] = "2", ["Umbrella"] = "3",
        ["Degauss"] = "4", ["Lamp"] = "5", ["Look"] = "A", ["Talk"] = "B",
        ["Travel"] = "C", ["Companion"] = "D", ["Skull"] = "E", ["Notes"] = "F",
        ["Audio"] = "G", ["Write"] = "H", ["Record"] = "I", ["Tv"] = "J",
        ["Phone"] = "K", ["Nap"] = "L", ["RadioOn"] = "M", ["RadioOff"] = "N",
        ["Light"] = "O", ["Grab"] = "P", ["Dial"] = "Q", ["Sniff"] = "R",
        ["Up"] = "S", ["Down"] = "T", ["Left"] = "U", ["Right"] = "V",
        ["UturnLeft"] = "W", ["UturnRight"] = "X", ["Spin"] = "Y", ["Insert"] = "Z",
        ["Eject"] = "a", ["Cancel"] = "b", ["Breaker"] = "c", ["Enter"] = "d",
        ["Exit"] = "e", ["MainMenu"] = "f", ["Notebook"] = "g", ["Videotape"] = "h",
        ["Audiotape"] = "i", ["Debug"] = "j", ["FastForward"] = "k",
    };

    public string group = "Symbol";
    public ScalableFont font;
    /// <summary>Steps in addition to those of the group.</summary>
    public int scale;
    public int queue = -1;
    public BitmapText mesh;
    public Action onInstall;
    public int _scale;
    public bool initialized;

    public BitmapText render => mesh;
    int GroupScale => TextSettings.scale.GetValueOrDefault(group) + scale;
    /// <summary>In pixels. Doubled on very high screens, whose pixels are small.</summary>
    public int size => GroupScale switch { < 0 => 48, 0 => 64, _ => 96 } * (IsVeryFine ? 2 : 1);
    static bool IsVeryFine => View.height >= 2100;

    protected override void Create()
    {
        node.layer = ScreenManager.layer;
        font ??= Resources.Find<ScalableFont>("Symbols");
        mesh = node.GetOrAdd<BitmapText>();
        // The shader positions the symbol, so its bounds must not be used for culling.
        mesh.neverCulled = true;
        _scale = GroupScale;
        Install();
        initialized = true;
    }

    public void ReInstall()
    {
        if (initialized) Install();
    }

    public void Install()
    {
        int newScale = GroupScale;
        var newFont = IsVeryFine ? Fonts.FindPixel($"{font.name}@{size}") : font.Select(newScale);
        bool isResized = initialized && mesh.font != newFont;
        var material = Resources.Find<Material>("Symbol").Copy();
        material.texture = newFont.Texture;
        if (queue >= 0) material.queue = queue;
        mesh.font = newFont;
        mesh.material = material;
        if (isResized) node.SendUp("OnTextResize");
        onInstall?.Invoke();
        _scale = newScale;
    }
}
