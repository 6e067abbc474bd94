namespace Clv;

/// <summary>Two men push a small airplane along the highway, in surges.</summary>
public class HighwayAirplane : VexelBehavior
{
    /// <summary>Rear end of the space that the airplane and the men take up, on its local z axis, in metres.</summary>
    const float TailZ = -5;
    /// <summary>Front end of the space that the airplane and the men take up, on its local z axis, in metres.</summary>
    const float NoseZ = 3.5f;
    /// <summary>Local x position at which the player character walks past the airplane, on the side of the camera, in metres.</summary>
    const float PassingX = 2;

    public Node root, pivot, wheels, man1, man2, truckBody, truckGlow, truckLines;
    /// <summary>Rounds of the pushing clips for each metre of road.</summary>
    public float modulationFactor = 1;
    /// <summary>Degrees by which the wheels turn on each metre.</summary>
    public float wheelRotationFactor = 100;
    public float startZ = -20;
    /// <summary>Distance that the airplane has been pushed, in metres.</summary>
    public float time;
    readonly Noise1 wobble = new(32), turn = new(32), engine = Waves.CreateTriangle();
    ClipState man1Anim, man2Anim;

    protected override void Start()
    {
        man1Anim = man1.Get<ClipPlayer>()["HighwayAirplaneMan1Pushing"];
        man2Anim = man2.Get<ClipPlayer>()["HighwayAirplaneMan2Pushing"];
        // Out of step with the first man.
        man2Anim.NormalizedTime = 0.333f;
        man1Anim.NormalizedSpeed = man2Anim.NormalizedSpeed = 1;
        GameStateManager.SetGameVar("overworld-visited-airplane", "true", true);
        Marker.main.OnTargetSet = KeepBesidePlane;
    }

    Vector3 KeepBesidePlane(Vector3 target)
    {
        var (localStart, localTarget) = (root.PointToLocal(Marker.main.followerPosition), root.PointToLocal(target));
        bool passesPlane = MathF.Min(localStart.Z, localTarget.Z) < NoseZ && MathF.Max(localStart.Z, localTarget.Z) > TailZ;
        return passesPlane && localTarget.X < PassingX ? root.PointToWorld(localTarget with { X = PassingX }) : target;
    }

    protected override void Update()
    {
        float surge = 0.5f + 0.5f * MathF.Cos((Clock.Time + 0.5f) * MathF.PI);
        float speed = 0.25f + 0.25f * surge;
        time += speed * Clock.Delta;
        wheels.LocalEuler = new Vector3(time * wheelRotationFactor, 0, 0);
        root.LocalPosition = new Vector3(0, 0, startZ + time);
        pivot.LocalEuler = new Vector3(0, (2 * wobble.Cubic(0.5f * time) - 1) * 0.2f, (2 * turn.Cubic(0.05f * time) - 1) * 2);
        man1Anim.NormalizedSpeed = man2Anim.NormalizedSpeed = speed * modulationFactor;
        truckBody.LocalPosition = truckGlow.LocalPosition = truckLines.LocalPosition = new Vector3(0, 0, engine.GetIdlingShake());
    }
}
