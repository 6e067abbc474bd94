namespace Clv;

/// <summary>At the altar a glass stands ready.</summary>
public class DistilleryEnding : VexelBehavior
{
    public static DistilleryEnding main;

    public bool endingHasStarted;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}
