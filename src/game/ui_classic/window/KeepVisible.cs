namespace Clv;

/// <summary>What people talk about here. No window and no sign lies on it where there is room elsewhere.</summary>
public class InSight : VexelBehavior
{
    public static readonly List<InSight> all = [];

    protected override void Create() => all.Add(this);
    protected override void Destroyed() => all.Remove(this);
}
