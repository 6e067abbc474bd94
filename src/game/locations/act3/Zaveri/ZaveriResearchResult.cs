namespace Clv;

/// <summary>The result of an assistant's work, and its effect on the scores.</summary>
public class ZaveriResearchResult
{
    public string body, tid;
    public int realismAdjustment, romanceAdjustment;
}
