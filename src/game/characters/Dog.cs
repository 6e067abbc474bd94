namespace Clv;

/// <summary>A simple dog whose clips run continuously.</summary>
public class Dog : VexelBehavior
{
    /// <summary>Relative to the original speed of the clips.</summary>
    const float AnimationSpeed = 2.4f;

    public static Dog main;

    public NavAgent agent;

    protected override void Start()
    {
        if (!main.Exists()) main = this;
        agent = Get<NavAgent>();
        foreach (var state in myAnimation.States)
        {
            state.Speed = AnimationSpeed;
            state.Wrap = Wrap.Loop;
        }
    }

    protected override void OnDestroyed()
    {
        if (main == this) main = null;
    }
}
