namespace Clv;

/// <summary>Marks an object that text windows and tabs avoid covering.</summary>
public class KeepVisible : VexelBehavior
{
    public static readonly List<KeepVisible> All = [];

    protected override void Create() => All.Add(this);
    protected override void OnDestroyed() => All.Remove(this);
}
