using System.Globalization;

namespace Clv;

/// <summary>A neon sign that is drawn stroke by stroke in English. Languages with a name of their own write it as text, as bright as the first tube.</summary>
[Order(-5)]
public class LocalisedNeonSign : VexelBehavior
{
    public List<Node> strokes = [];
    public LocText label;
    /// <summary>The renderer of this node sets the brightness of the text. None: the sign is always lit.</summary>
    public Node brightnessSource;
    /// <summary>Minimum opacity of the text, because unlit tubes are visible by day.</summary>
    public float unlit = 0.35f;

    /// <summary>Colour of the first half, for signs with tubes of two colours.</summary>
    public string firstHalfColour = "";

    protected override void Start()
    {
        bool own = LocManager.main.Loc(label.English, label.tid) != label.English;
        label.node.Active = own;
        enabled = own && brightnessSource.Exists();
        if (!own) return;
        if (firstHalfColour != "") label.onTranslateText += Paint;
        foreach (var stroke in strokes)
            foreach (var renderer in stroke.GetAllInChildren<Renderer>()) renderer.enabled = false;
    }

    /// <summary>Colours the text up to the first space, or the first half of a single word. Arabic is left out, because its letters are joined.</summary>
    void Paint()
    {
        var text = label.Get<SdfText>();
        int[] signs = StringInfo.ParseCombiningCharacters(text.text);
        int half = text.text.IndexOf(' ') is > 0 and var blank ? blank : signs[signs.Length / 2];
        if (!LocManager.main.IsArabic) text.text = $"<color={firstHalfColour}>{text.text[..half]}</color>{text.text[half..]}";
    }

    protected override void Update() => label.Get<SdfText>().alpha = MathF.Max(brightnessSource.GetInChildren<Renderer>(true).material.GetFloat("_Albedo"), unlit);
}
