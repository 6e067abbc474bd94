namespace Clv;

/// <summary>Syllables whose marks would collide: above short and tall letters, below deep ones, and both.</summary>
public class ThaiAdjusterTest : VexelBehavior
{
    static readonly string[] groups = ["กี่ กี้ กำ กิ์", "ปี่ ปี้ ปำ ฟิ์", "ฎุ ฏู ญุ ฐู", "กุ กู ฎุ ญู"];

    public DistanceText text;
    public string adjustedText;

    protected override void Start()
    {
        adjustedText = ThaiMarks.Adjust(string.Concat(groups.Select(group => group.Replace(" ", "") + " ")));
        if (text != null) text.text = adjustedText;
    }
}
