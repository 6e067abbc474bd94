namespace Clv;

/// <summary>Marks an object that conversations refer to. Text windows and tabs cover it only if there is no room elsewhere.</summary>
public class KeepVisible : VexelBehavior
{
    public static readonly List<KeepVisible> All = [];

    protected override void Create() => All.Add(this);
    protected override void OnDestroyed() => All.Remove(this);
}
