namespace Clv;

// How it gets to where somebody points: speeds up, looks ahead, and brakes in time.
public partial class DavivurMineTram
{
    const int StepsAhead = 7;

    /// <summary>The top speed for a goal in the middle of the picture, and at its edge.</summary>
    public Vector2 maxSpeedRange = new(1, 1);
    /// <summary>Slower and nearer than this it stands.</summary>
    public float minSpeed = 0.05f;
    public float acceleration = 0.1f;
    /// <summary>A speed from which it needs no looking ahead to stop.</summary>
    public float stoppingDistance = 1;
    /// <summary>Degrees that the wheels turn on a metre.</summary>
    public float rotationFactor = 1;
    /// <summary>Makes everything happen so much faster.</summary>
    public float pacingFactor = 2;
    public float maxSpeed = 1;
    public Vector3 target;
    /// <summary>Speed, and way to the goal; both are positive towards the ends b, d and f.</summary>
    public float velocity, idealVelocity;
    /// <summary>Somebody is not aboard yet: it stands, and then goes to where one has pointed meanwhile.</summary>
    public bool isWaiting;

    /// <summary>Brakes, and stays.</summary>
    public void ClearTarget()
    {
        UpdatePivot();
        myAnimation.Sample();
        target = body.Position;
    }

    /// <summary>Heads for where the point is seen, however far behind or before the rail it lies.</summary>
    public void SetTarget(Vector3 p)
    {
        var camera = Camera.Main;
        var seen = camera.WorldToViewport(p) with { Z = camera.WorldToViewport(body.Position).Z };
        target = camera.ViewportToWorld(seen) with { Y = body.Position.Y };
    }

    void UpdatePosition()
    {
        target.Y = body.Position.Y;
        var range = railRange;
        float place = -body.LocalPosition.X;
        idealVelocity = Math.Clamp(place - body.PointToLocal(target).Z, range.X, range.Y) - place;
        float aside = MathF.Abs(2 * Camera.Main.WorldToViewport(target).X - 1);
        maxSpeed = Motion.MoveTowards(maxSpeed, Lerp.Linear(maxSpeedRange.X, maxSpeedRange.Y, aside, 0.5f, 0.5f), 0.5f * pacingFactor * Clock.Delta);
        if (isWaiting) return;

        if (MathF.Abs(idealVelocity) < minSpeed && MathF.Abs(velocity) < minSpeed)
        {
            velocity = 0;
            ClearTarget();
        }
        else
        {
            velocity += pacingFactor * acceleration * Maths.Sign(WayLeftAfterBraking() - velocity) * Clock.Delta;
            velocity = Math.Clamp(velocity, -maxSpeed, maxSpeed);
        }
        SetNormalizedPosition(normalizedPosition + velocity * Clock.Delta / railLength * pacingFactor);
    }

    /// <summary>It points back when the tram would run past its goal.</summary>
    float WayLeftAfterBraking()
    {
        int side = Maths.Sign(idealVelocity);
        float speed = side * MathF.Abs(velocity), left = idealVelocity;
        for (int step = 0; step < StepsAhead && MathF.Abs(speed) > stoppingDistance; step++)
        {
            speed -= side * acceleration;
            left -= speed;
            if (left != 0 && Maths.Sign(left) != side) break;
        }
        return left;
    }
}
