namespace Clv;

/// <summary>Stops time on P, to look at a moment.</summary>
public class Pause : VexelBehavior
{
    protected override void Update()
    {
        if (InputHelp.GetKeyUp(Key.P)) Clock.Scale = Clock.Scale > 0 ? 0 : 1;
    }
}
