namespace Clv;

/// <summary>A hole that isn't deep, only long.</summary>
public class ZaveriHole : ZaveriView
{
    /// <summary>On a parent that turns.</summary>
    public Node cameraTransform;

    protected override void Start() => Fog(0, 40);

    protected override void Update()
    {
        cameraTransform.Parent.LocalEuler = new Vector3(0, Clock.Cycle(Orbit), 0);
        LookFrom(cameraTransform);
    }
}
