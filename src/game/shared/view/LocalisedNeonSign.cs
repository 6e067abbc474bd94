using System.Globalization;

namespace Clv;

/// <summary>A neon sign that is drawn stroke by stroke in English. Languages with a name of their own write it as text, as bright as <see cref="brightnessSource"/>.</summary>
[Order(-5)]
public class LocalisedNeonSign : VexelBehavior
{
    public List<Node> strokes = [];
    public LocText label;
    /// <summary>The renderer of this node sets the brightness of the text. If not set, the sign is always lit.</summary>
    public Node brightnessSource;
    /// <summary>Minimum opacity of the text, because unlit tubes are visible by day.</summary>
    public float minOpacity = 0.35f;

    /// <summary>Colour of the first half of the translated text, for signs with tubes of two colours.</summary>
    public string firstHalfColour = "";

    protected override void Start()
    {
        bool hasTranslation = LocManager.main.Loc(label.English, label.tid) != label.English;
        label.node.IsActive = hasTranslation;
        enabled = hasTranslation && brightnessSource.Exists();
        if (!hasTranslation) return;
        if (firstHalfColour != "") label.onTranslateText += ColourFirstHalf;
        foreach (var stroke in strokes)
            foreach (var renderer in stroke.GetAllInChildren<Renderer>()) renderer.enabled = false;
    }

    /// <summary>Colours the text up to the first space, or the first half of a single word. Arabic is left out, because its letters are joined.</summary>
    void ColourFirstHalf()
    {
        var text = label.Get<SdfText>();
        int[] characterStarts = StringInfo.ParseCombiningCharacters(text.text);
        int splitIndex = text.text.IndexOf(' ') is > 0 and var spaceIndex ? spaceIndex : characterStarts[characterStarts.Length / 2];
        if (!LocManager.main.IsArabic) text.text = $"<color={firstHalfColour}>{text.text[..splitIndex]}</color>{text.text[splitIndex..]}";
    }

    protected override void Update() => label.Get<SdfText>().alpha = MathF.Max(brightnessSource.GetInChildren<Renderer>(true).material.GetFloat("_Albedo"), minOpacity);
}
