namespace Clv;

/// <summary>Notes a text without its underlines, slants and weights.</summary>
public class TestStripTags : VexelBehavior
{
    public string sourceString = "";

    protected override void Start() =>
        LogUtils.WithTime(((string[])["u", "i", "b"]).Aggregate(sourceString, TextUtils.StripSpecificTag));
}
