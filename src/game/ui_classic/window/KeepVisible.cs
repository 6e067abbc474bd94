namespace Clv;

/// <summary>What people talk about here. No window and no sign lies on it where there is room elsewhere.</summary>
public class KeepVisible : VexelBehavior
{
    public static readonly List<KeepVisible> all = [];

    protected override void Create() => all.Add(this);
    protected override void OnDestroyed() => all.Remove(this);
}
