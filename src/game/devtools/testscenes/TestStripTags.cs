namespace Clv;

/// <summary>Logs a text without its underline, italic and bold tags.</summary>
public class TestStripTags : VexelBehavior
{
    public string sourceString = "";

    protected override void Start() =>
        LogUtils.WithTime(((string[])["u", "i", "b"]).Aggregate(sourceString, TextUtils.StripSpecificTag));
}
