namespace Clv;

/// <summary>No two of them turn at the same speed.</summary>
public class StorageFan : VexelBehavior
{
    public Vector3 initialEulers;
    /// <summary>Degrees a second, and at the beginning.</summary>
    public float timeScale, initialOffset;

    protected override void Start()
    {
        initialEulers = node.LocalEuler;
        initialOffset = SharedRandom.Range(0, 30);
        timeScale = SharedRandom.Range(30, 60);
    }

    protected override void Update() => node.LocalEuler = initialEulers + new Vector3(0, initialOffset + Clock.Cycle(timeScale), 0);
}
