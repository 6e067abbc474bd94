namespace Clv;

/// <summary>A ceiling fan with a random speed.</summary>
public class StorageFan : VexelBehavior
{
    public Vector3 initialEulers;
    /// <summary>Speed in degrees per second, and initial angle in degrees.</summary>
    public float timeScale, initialOffset;

    protected override void Start()
    {
        initialEulers = node.LocalEuler;
        initialOffset = SharedRandom.Range(0, 30);
        timeScale = SharedRandom.Range(30, 60);
    }

    protected override void Update() => node.LocalEuler = initialEulers + new Vector3(0, initialOffset + Clock.Cycle(timeScale), 0);
}
