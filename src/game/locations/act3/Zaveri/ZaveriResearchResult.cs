namespace Clv;

/// <summary>What came of somebody's day.</summary>
public class ZaveriResearchResult
{
    public string body, tid;
    public int realismAdjustment, romanceAdjustment;
}
