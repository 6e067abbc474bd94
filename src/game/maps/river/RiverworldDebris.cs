namespace Clv;

/// <summary>An object that turns slowly in the current.</summary>
public class RiverworldDebris : VexelBehavior
{
    public Node debris;
    /// <summary>In degrees per second.</summary>
    public float currentSpeed;
    public float time;

    protected override void Update()
    {
        time += Clock.Delta;
        debris.LocalEuler = new Vector3(0, 0, time * currentSpeed);
    }
}
