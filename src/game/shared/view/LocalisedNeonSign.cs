using System.Globalization;

namespace Clv;

/// <summary>A name in tubes of light, drawn stroke by stroke in English. A language that has another name for it writes that in letters, as bright as the first tube.</summary>
[Order(-5)]
public class LocalisedNeonSign : VexelBehavior
{
    public List<Node> strokes = [];
    public LocText label;
    /// <summary>Where it is switched on; always lit when there is none.</summary>
    public Node brightnessSource;
    /// <summary>By day one sees the tubes themselves.</summary>
    public float unlit = 0.35f;

    /// <summary>Of the first half, where the tubes have two colours.</summary>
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

    /// <summary>Parted between two words, or in the middle of the only one. Arabic letters hold each other's hands.</summary>
    void Paint()
    {
        var text = label.Get<SdfText>();
        int[] signs = StringInfo.ParseCombiningCharacters(text.text);
        int half = text.text.IndexOf(' ') is > 0 and var blank ? blank : signs[signs.Length / 2];
        if (!LocManager.main.IsArabic) text.text = $"<color={firstHalfColour}>{text.text[..half]}</color>{text.text[half..]}";
    }

    protected override void Update() => label.Get<SdfText>().alpha = MathF.Max(brightnessSource.GetInChildren<Renderer>(true).material.GetFloat("_Albedo"), unlit);
}
