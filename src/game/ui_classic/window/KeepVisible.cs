namespace Clv;

/// <summary>Marks an object that conversations refer to. Text windows and tabs cover it only if there is no room elsewhere.</summary>
public class KeepVisible : VexelBehavior
{
    public static readonly List<KeepVisible> all = [];

    protected override void Create() => all.Add(this);
    protected override void OnDestroyed() => all.Remove(this);
}
