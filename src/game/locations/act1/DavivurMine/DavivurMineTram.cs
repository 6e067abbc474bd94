namespace Clv;

/// <summary>The tram below the mountain. Three rails cross at a turntable, and each is a clip that carries the tram from one end to the other.</summary>
public partial class DavivurMineTram : VexelBehavior
{
    /// <summary>From one rail to the next.</summary>
    public const float PivotDegrees = 60;

    public static DavivurMineTram main;

    /// <summary>Added to the share of each clip that has passed.</summary>
    public float railBiasAB, railBiasCD, railBiasEF;
    public float railLengthAB = 1, railLengthCD = 1, railLengthEF = 1;
    /// <summary>Where on its rail it may be: from the ends a, c and e to the ends b, d and f.</summary>
    public Vector2 railRangeAB, railRangeCD, railRangeEF;
    public Node body, spokesLeft, spokesRight;
    /// <summary>The riding view hangs on it.</summary>
    public Node cameraTransform;
    public float cameraHeight = 1, cameraDistance = 20;
    /// <summary>Which rail: -1 c-d, 0 a-b, 1 e-f, and between them while the turntable turns.</summary>
    public float pivot;
    /// <summary>-1 at one end of the clips, 1 at the other.</summary>
    public float normalizedPosition;
    /// <summary>1 while the turntable takes the power.</summary>
    public float powerDrain;

    ClipState railAB, railCD, railEF;

    public Vector3 position => body.Position;
    public Vector3 forward => -body.Forward;
    public float distanceToTarget => Vector3.Distance(body.Position, target);
    public float railLength => railAB.weight * railLengthAB + railCD.weight * railLengthCD + railEF.weight * railLengthEF;
    public Vector2 railRange => railAB.weight * railRangeAB + railCD.weight * railRangeCD + railEF.weight * railRangeEF;

    protected override void Start()
    {
        if (!main.Exists()) main = this;
        railAB = Lay("DavivurMineTramRailAB");
        railCD = Lay("DavivurMineTramRailCD");
        railEF = Lay("DavivurMineTramRailEF");
        SetNormalizedPosition(0);
        ClearTarget();
        EventManager.AddEventListener("actor-lock", ClearTarget);
    }

    ClipState Lay(string clip)
    {
        var rail = myAnimation.GetRequiredClip(clip);
        rail.speed = 0;
        rail.enabled = true;
        return rail;
    }

    public void SetNormalizedPosition(float p)
    {
        normalizedPosition = p;
        railAB.normalizedTime = p / 2 + 0.5f + railBiasAB;
        railCD.normalizedTime = p / 2 + 0.5f + railBiasCD;
        railEF.normalizedTime = p / 2 + 0.5f + railBiasEF;
    }

    public void SetAbsolutePosition(float p) => SetNormalizedPosition(p / railLength * 2);

    // ---- jumps

    public void WarpToA() => Warp(0, railRangeAB.X, "ab");
    public void WarpToB() => Warp(0, railRangeAB.Y, "ab");
    public void WarpToC() => Warp(-1, railRangeCD.X, "cd");
    public void WarpToD() => Warp(-1, railRangeCD.Y, "cd");
    public void WarpToE() => Warp(1, railRangeEF.X, "ef");
    public void WarpToF() => Warp(1, railRangeEF.Y, "ef");

    public void WarpToCenter()
    {
        SetNormalizedPosition(0);
        ClearTarget();
    }

    void Warp(float rail, float end, string name)
    {
        pivot = rail;
        // Still by the length of the rail on which it stood.
        SetAbsolutePosition(end);
        velocity = idealVelocity = 0;
        foreach (string each in (ReadOnlySpan<string>)["ab", "cd", "ef"]) GameStateManager.SetGameVar("davivur-mine-rail-" + each, each == name);
        ClearTarget();
        EventManager.TriggerEvent("davivur-mine-tram-warp");
    }

    // ---- each frame, before all that follows it

    public void CascadeLateUpdate()
    {
        UpdatePivot();
        UpdatePosition();
        UpdateWheels();
        UpdateCamera();
    }

    public void UpdatePivot()
    {
        railAB.weight = Math.Clamp(1 - MathF.Abs(pivot), 0, 1);
        railCD.weight = Math.Clamp(-pivot, 0, 1);
        railEF.weight = Math.Clamp(pivot, 0, 1);
        node.LocalEuler = new Vector3(0, pivot * PivotDegrees, 0);
    }

    void UpdateWheels()
    {
        const float apart = 30;
        float turn = normalizedPosition * railLength * rotationFactor;
        spokesLeft.LocalEuler = spokesLeft.LocalEuler with { X = -turn };
        spokesRight.LocalEuler = spokesRight.LocalEuler with { X = apart - turn };
    }

    void UpdateCamera()
    {
        var place = body.LocalPosition;
        cameraTransform.SetPositionAndRotation(node.PointToWorld(new Vector3(place.X, place.Y + cameraHeight, cameraDistance)), node.Rotation * Rotations.FromAxisAngle(Axis.Up, 180));
    }
}
