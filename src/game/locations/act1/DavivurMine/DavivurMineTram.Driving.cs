namespace Clv;

// Driving: accelerates towards the target, and brakes in time.
public partial class DavivurMineTram
{
    /// <summary>Highest number of steps in which the braking distance is calculated.</summary>
    const int MaxBrakingSteps = 7;

    /// <summary>Top speed for a target in the middle half of the screen, and for a target at its left or right edge.</summary>
    public Vector2 maxSpeedRange = new(1, 1);
    /// <summary>The tram stops when both its speed and its distance to the target are below this.</summary>
    public float minSpeed = 0.05f;
    public float acceleration = 0.1f;
    /// <summary>Up to this speed, the braking distance is ignored.</summary>
    public float stoppingDistance = 1;
    /// <summary>Degrees by which the wheels turn on half a metre. The sign depends on the direction of the axles.</summary>
    public float rotationFactor = 1;
    /// <summary>Factor for the acceleration, for the distance that the tram covers, and for changes of its top speed.</summary>
    public float pacingFactor = 2;
    public float maxSpeed = 1;
    public Vector3 target;
    /// <summary>Speed, and distance to the target in metres. Both are positive towards the ends b, d and f.</summary>
    public float velocity, idealVelocity;
    /// <summary>Holds the tram until a passenger begins to climb on. It then drives to the target that the player has chosen meanwhile.</summary>
    public bool isWaitingForPassenger;

    /// <summary>Makes the current position the target.</summary>
    public void ClearTarget()
    {
        UpdatePivot();
        myAnimation.Sample();
        target = body.Position;
    }

    /// <summary>Drives to the point of the rail that is above or below <paramref name="point"/> on the screen.</summary>
    public void SetTarget(Vector3 point)
    {
        var camera = Camera.Main;
        var viewportPoint = camera.WorldToViewport(point) with { Z = camera.WorldToViewport(body.Position).Z };
        target = camera.ViewportToWorld(viewportPoint) with { Y = body.Position.Y };
    }

    void UpdatePosition()
    {
        target.Y = body.Position.Y;
        var range = railRange;
        float railPosition = -body.LocalPosition.X;
        idealVelocity = Math.Clamp(railPosition - body.PointToLocal(target).Z, range.X, range.Y) - railPosition;
        float screenOffset = MathF.Abs(2 * Camera.Main.WorldToViewport(target).X - 1);
        maxSpeed = Motion.MoveTowards(maxSpeed, Lerp.Linear(maxSpeedRange.X, maxSpeedRange.Y, screenOffset, 0.5f, 0.5f), 0.5f * pacingFactor * Clock.Delta);
        if (isWaitingForPassenger) return;

        if (MathF.Abs(idealVelocity) < minSpeed && MathF.Abs(velocity) < minSpeed)
        {
            velocity = 0;
            ClearTarget();
        }
        else
        {
            velocity += pacingFactor * acceleration * Maths.Sign(GetDistanceAfterBraking() - velocity) * Clock.Delta;
            velocity = Math.Clamp(velocity, -maxSpeed, maxSpeed);
        }
        SetNormalizedPosition(normalizedPosition + velocity * Clock.Delta / railLength * pacingFactor);
    }

    /// <summary>Returns the distance to the target that would be left after braking. Its sign changes if the tram would run past the target.</summary>
    float GetDistanceAfterBraking()
    {
        int direction = Maths.Sign(idealVelocity);
        float speed = direction * MathF.Abs(velocity), remainingDistance = idealVelocity;
        for (int step = 0; step < MaxBrakingSteps && MathF.Abs(speed) > stoppingDistance; step++)
        {
            speed -= direction * acceleration;
            remainingDistance -= speed;
            if (remainingDistance != 0 && Maths.Sign(remainingDistance) != direction) break;
        }
        return remainingDistance;
    }
}
