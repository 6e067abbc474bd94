/*
 * Lays out text nodes in one of two views and builds them anew at each change. Update turns key
 * presses into a new size or view and calls Show, which destroys the nodes listed in texts and
 * then makes either the language samples or the effect lines. Both views add their nodes to texts,
 * otherwise the next Show would leave them on screen.
 */
namespace Clv;

/// <summary>Shows the Classic font in all languages that the style supports. Up and down switch to the text effects and back, left and right change the size.</summary>
public class PixelFontSheet : VexelBehavior
{
    const string SampleTid = "text:confirm-language-change", FallbackText = "To choose another language, you have to leave this place. What has not been saved here will be lost.";

    public int size = -1;
    public int columns = 2;
    public bool showsEffects;
    readonly List<Node> texts = [];

    protected override void Start() => Show();

    protected override void Update()
    {
        int step = (Devices.GetKey(Key.Right).WentDown ? 1 : 0) - (Devices.GetKey(Key.Left).WentDown ? 1 : 0);
        if (Devices.GetKey(Key.Up).WentDown || Devices.GetKey(Key.Down).WentDown) showsEffects = !showsEffects;
        else if (step == 0) return;
        size = Math.Clamp(size + step, -3, 3);
        Show();
    }

    void Show()
    {
        foreach (var text in texts) text.Destroy();
        texts.Clear();
        if (showsEffects)
        {
            ShowEffects();
            return;
        }
        var languages = LocManager.main.languages.FindAll(l => l.name != LanguageNames.Arabic);
        // Rounds up, and the samples fill one column after the other: 7 languages in 2 columns
        // give 4 rows, so index 5 lands in column 1, row 1, at x = 1.03 / 2 = 0.515 and y = 1 -
        // 1.1 / 4 = 0.725. The number of columns must not be 0.
        int rows = (languages.Count + columns - 1) / columns;
        for (int i = 0; i < languages.Count; i++)
            AddSample(languages[i], new Vector2((i / rows + 0.03f) / columns, 1 - (i % rows + 0.1f) / rows));
    }

    void ShowEffects()
    {
        var all = Resources.Find<TextData>("TextDefault").effects;
        for (int i = 0; i < all.Count; i++)
        {
            var effectNode = new Node(all[i].tag, node) { LocalPosition = new Vector3(0.05f, 0.95f - 0.11f * i, 0) };
            effectNode.Add<BitmapText>();
            var meta = (TextMeta)effectNode.Add(new TextMeta { scale = size + 1, quantized = true });
            meta.SetText($"{all[i].tag}: <{all[i].tag}>The last bus left at noon, and nobody was on it.</{all[i].tag}>\nWhoever waits here <{all[i].tag}>has time</{all[i].tag}>.");
            texts.Add(effectNode);
        }
    }

    void AddSample(LocLanguage language, Vector2 position)
    {
        // Without an entry for the tid, FirstOrDefault gives a default whose value is null, so the
        // fallback text is used.
        string text = LocalizedString.LoadText(language.strings.Text, language.name).FirstOrDefault(t => t.tid == SampleTid).value ?? FallbackText;
        var sampleNode = new Node(language.name, node) { layer = ScreenManager.layer, Position = new Vector3(Fragspace.Quantize(position, false), 0) };
        var font = Resources.Find<ScalableFont>("Terminal").Select(size);
        var mesh = (BitmapText)sampleNode.Add(new BitmapText { neverCulled = true, font = font, fallbackFont = language.modernFontAsset });
        var textMaterial = Resources.Find<Material>("ScreenText").Copy();
        textMaterial.texture = font.Texture;
        mesh.material = textMaterial;
        mesh.lineSpacing = language.lineSpacing;
        var cell = mesh.cell = mesh.GetCharSize(language.glyphRefChar);
        if (!language.spacesBetweenWords) text = LineBreaks.InsertBreakMarks(text);
        var buffer = new TextBuffer(text.Replace('|', LineBreaks.ZeroWidthSpace));
        // The cell must be set by now. With a view 1280 wide, 2 columns and a cell 8 wide, 75.2 is
        // cut to 75 characters per line.
        buffer.Wrap((int)(View.width * 0.94f / columns / cell.X), 0);
        mesh.text = $"<b>{language.displayName}:</b>\n{buffer}";
        texts.Add(sampleNode);
    }
}
