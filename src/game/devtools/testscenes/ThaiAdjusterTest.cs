namespace Clv;

/// <summary>Shows Thai marks above a short and a tall letter, below letters with descenders, and below a short letter next to one with a descender.</summary>
public class ThaiAdjusterTest : VexelBehavior
{
    static readonly string[] groups =
    [
        "กิ กี กึ กื กั กํ ก็ ก่ ก้ ก๊ ก๋ ก์ กี่ กี้ กำ",
        "ปิ ปี ปึ ปื ปั ปํ ป็ ป่ ป้ ป๊ ป๋ ป์ ปี่ ปี้ ปำ",
        "ฎุ ฎู ฎฺ ฏุ ฏู ฏฺ ฐุ ฐู ฐฺ ญุ ญู ญฺ",
        "กุ กู กฺ ฎุ ฎู ฎฺ",
    ];

    public SdfText text;
    public string adjustedText;

    protected override void Start()
    {
        string original = string.Concat(groups.Select(group => group.Replace(" ", "") + " "));
        adjustedText = ThaiMarks.Adjust(original);
        if (text != null) text.text = ThaiMarks.AreSupportedBy(text.font) ? adjustedText : original;
    }
}
