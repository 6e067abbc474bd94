namespace Clv;

/// <summary>Stops and restarts time with the P key, to inspect a moment.</summary>
public class Pause : VexelBehavior
{
    protected override void Update()
    {
        if (InputHelp.GetKeyUp(Key.P)) Clock.Scale = Clock.Scale > 0 ? 0 : 1;
    }
}
