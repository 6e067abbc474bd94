namespace Clv;

/// <summary>A glint that runs along the rails to the tram's target.</summary>
public class DavivurMineTramMarker : VexelBehavior
{
    /// <summary>In metres per second.</summary>
    const float Speed = 20;
    /// <summary>Distance to the target, in metres, at which the glint has arrived.</summary>
    const float ArrivalDistance = 0.01f;
    /// <summary>Highest intensity on the way to the target.</summary>
    const float MaxMovingIntensity = 0.25f;
    /// <summary>Intensity on arrival.</summary>
    const float ArrivalIntensity = 2;
    /// <summary>Decrease of the intensity per second after the arrival.</summary>
    const float FadeSpeed = 0.5f;

    public static DavivurMineTramMarker main;

    public DavivurMineTramLight tramLight;
    public Vector3 target;
    public float intensity;
    /// <summary>Set while the player chooses a target.</summary>
    public bool lifted;
    /// <summary>False while the glint is on its way.</summary>
    public bool end;
    /// <summary>Distance from the tram to the target when the glint starts, in metres.</summary>
    public float distance;

    protected override void Start()
    {
        if (!main.Exists()) main = this;
        end = true;
    }

    public void Lift() => lifted = true;

    public void Drop(Vector3 origin, Vector3 newTarget)
    {
        lifted = end = false;
        target = newTarget;
        node.Position = origin;
        distance = Vector3.Distance(origin, newTarget);
    }

    protected override void Update()
    {
        if (end) intensity = Motion.MoveTowards(intensity, 0, FadeSpeed * Clock.Delta);
        else MoveToTarget();
        // The glint is only visible while the tram's light is on.
        intensity *= tramLight.toggleMultiplier;
    }

    void MoveToTarget()
    {
        node.Position = Motion.MoveTowards(node.Position, target, Speed * Clock.Delta);
        float remainingDistance = Vector3.Distance(node.Position, target);
        end = remainingDistance < ArrivalDistance;
        intensity = end ? ArrivalIntensity : (1 - remainingDistance / distance) * MaxMovingIntensity;
    }
}
