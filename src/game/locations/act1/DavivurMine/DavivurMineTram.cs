namespace Clv;

/// <summary>The tram in the mine. Three rails cross at a turntable, and each of them is a clip that moves the tram from one end to the other.</summary>
public partial class DavivurMineTram : VexelBehavior
{
    /// <summary>Angle between neighbouring rails.</summary>
    public const float PivotDegrees = 60;

    public static DavivurMineTram main;

    /// <summary>Added to the normalised time of each rail's clip.</summary>
    public float railBiasAB, railBiasCD, railBiasEF;
    public float railLengthAB = 1, railLengthCD = 1, railLengthEF = 1;
    /// <summary>Range of the tram on each rail, in metres from the turntable: from the ends a, c and e to the ends b, d and f.</summary>
    public Vector2 railRangeAB, railRangeCD, railRangeEF;
    public Node body, spokesLeft, spokesRight;
    /// <summary>The camera of the ride follows this node.</summary>
    public Node cameraTransform;
    public float cameraHeight = 1, cameraDistance = 20;
    /// <summary>Current rail: -1 is c-d, 0 is a-b, 1 is e-f, and values in between occur while the turntable turns.</summary>
    public float pivot;
    /// <summary>Position on the rail: -1 where its clip starts, 1 where it ends.</summary>
    public float normalizedPosition;
    /// <summary>1 while the turntable turns and needs the power, otherwise 0.</summary>
    public float powerDrain;

    ClipState railAB, railCD, railEF;

    public Vector3 position => body.Position;
    public Vector3 forward => -body.Forward;
    public float distanceToTarget => Vector3.Distance(body.Position, target);
    public float railLength => railAB.Weight * railLengthAB + railCD.Weight * railLengthCD + railEF.Weight * railLengthEF;
    public Vector2 railRange => railAB.Weight * railRangeAB + railCD.Weight * railRangeCD + railEF.Weight * railRangeEF;

    protected override void Start()
    {
        if (!main.Exists()) main = this;
        railAB = PrepareRailClip("DavivurMineTramRailAB");
        railCD = PrepareRailClip("DavivurMineTramRailCD");
        railEF = PrepareRailClip("DavivurMineTramRailEF");
        SetNormalizedPosition(0);
        ClearTarget();
        EventManager.AddEventListener("actor-lock", ClearTarget);
    }

    ClipState PrepareRailClip(string clip)
    {
        var rail = myAnimation.GetRequiredClip(clip);
        rail.Speed = 0;
        rail.Enabled = true;
        return rail;
    }

    public void SetNormalizedPosition(float newPosition)
    {
        normalizedPosition = newPosition;
        railAB.NormalizedTime = newPosition / 2 + 0.5f + railBiasAB;
        railCD.NormalizedTime = newPosition / 2 + 0.5f + railBiasCD;
        railEF.NormalizedTime = newPosition / 2 + 0.5f + railBiasEF;
    }

    public void SetAbsolutePosition(float newPosition) => SetNormalizedPosition(newPosition / railLength * 2);

    // ---- warping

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

    void Warp(float newPivot, float endPosition, string newRailName)
    {
        pivot = newPivot;
        // This still uses the length of the previous rail, because the clips get their new weights later.
        SetAbsolutePosition(endPosition);
        velocity = idealVelocity = 0;
        foreach (string railName in (ReadOnlySpan<string>)["ab", "cd", "ef"]) GameStateManager.SetGameVar("davivur-mine-rail-" + railName, railName == newRailName);
        ClearTarget();
        EventManager.TriggerEvent("davivur-mine-tram-warp");
    }

    // ---- update

    /// <summary>Called by <see cref="Cascade"/> before it updates the camera.</summary>
    public void CascadeLateUpdate()
    {
        UpdatePivot();
        UpdatePosition();
        UpdateWheels();
        UpdateCamera();
    }

    public void UpdatePivot()
    {
        railAB.Weight = Math.Clamp(1 - MathF.Abs(pivot), 0, 1);
        railCD.Weight = Math.Clamp(-pivot, 0, 1);
        railEF.Weight = Math.Clamp(pivot, 0, 1);
        node.LocalEuler = new Vector3(0, pivot * PivotDegrees, 0);
    }

    void UpdateWheels()
    {
        const float SpokeAngleOffset = 30;
        float wheelAngle = normalizedPosition * railLength * rotationFactor;
        spokesLeft.LocalEuler = spokesLeft.LocalEuler with { X = -wheelAngle };
        spokesRight.LocalEuler = spokesRight.LocalEuler with { X = SpokeAngleOffset - wheelAngle };
    }

    void UpdateCamera()
    {
        var bodyPosition = body.LocalPosition;
        cameraTransform.SetPositionAndRotation(node.PointToWorld(new Vector3(bodyPosition.X, bodyPosition.Y + cameraHeight, cameraDistance)), node.Rotation * Rotations.FromAxisAngle(Axis.Up, 180));
    }
}
