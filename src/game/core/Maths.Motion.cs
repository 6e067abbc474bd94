namespace Clv;

public static partial class Maths
{
    /// <summary>Advances a critically damped spring, which never overshoots, by one time step.</summary>
    public static float DampedSpring(float current, float target, ref float velocity, float smoothTime, float maxSpeed, float deltaTime)
    {
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2 / smoothTime;
        float x = omega * deltaTime;
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float change = Math.Clamp(current - target, -maxSpeed * smoothTime, maxSpeed * smoothTime);
        float limitedTarget = current - change;
        float velocityStep = (velocity + omega * change) * deltaTime;
        velocity = (velocity - omega * velocityStep) * decay;
        float next = limitedTarget + (change + velocityStep) * decay;
        if (target - current > 0 != next > target) return next;
        velocity = 0;
        return target;
    }

    /// <summary>Moves a position like a critically damped spring. The speed limit applies to the whole distance, not to each axis.</summary>
    public static Vector3 DampedSpring(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float maxSpeed, float deltaTime)
    {
        var offset = target - current;
        float length = offset.Length(), limit = maxSpeed * MathF.Max(0.0001f, smoothTime);
        var limitedTarget = length > limit ? current + offset * (limit / length) : target;
        return new Vector3(
            DampedSpring(current.X, limitedTarget.X, ref velocity.X, smoothTime, float.PositiveInfinity, deltaTime),
            DampedSpring(current.Y, limitedTarget.Y, ref velocity.Y, smoothTime, float.PositiveInfinity, deltaTime),
            DampedSpring(current.Z, limitedTarget.Z, ref velocity.Z, smoothTime, float.PositiveInfinity, deltaTime));
    }

    /// <summary>Advances a critically damped spring by the current frame, without a speed limit.</summary>
    public static float DampedSpring(float current, float target, ref float velocity, float smoothTime) =>
        DampedSpring(current, target, ref velocity, smoothTime, float.PositiveInfinity, Clock.Delta);

    public static Vector3 DampedSpring(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime) =>
        DampedSpring(current, target, ref velocity, smoothTime, float.PositiveInfinity, Clock.Delta);

    /// <summary>A damped spring that stops exactly at its target. A negative <paramref name="deltaTime"/> stands for the frame's.</summary>
    public static float SmoothDampSnap(float current, float target, ref float currentVelocity, float smoothTime,
        float maxSpeed = float.PositiveInfinity, float deltaTime = -1, float epsilon = 0.001f)
    {
        if (deltaTime < 0) deltaTime = Clock.Delta;
        float next = DampedSpring(current, target, ref currentVelocity, smoothTime, maxSpeed, deltaTime);
        if (MathF.Abs(target - next) >= epsilon || Sign(target - next) != Sign(currentVelocity)) return next;
        currentVelocity = 0;
        return target;
    }

    /// <summary>
    /// Accelerates, brakes in time and stops at the target. Runs in steps of the simulation, so that the frame rate makes no visible difference.
    /// Negative times stand for the frame's delta and the simulation's step.
    /// </summary>
    public static float AccelerateTowards(float current, float target, ref float velocity, float acceleration,
        float maxSpeed = float.PositiveInfinity, float deltaTime = -1, float timeStep = -1)
    {
        // Return exactly the target: many callers wait until the value equals it.
        if (velocity == 0 && Approximately(current, target)) return target;
        float remaining = deltaTime < 0 ? Clock.Delta : deltaTime;
        float step = timeStep < 0 ? Clock.Step : timeStep;
        if (step == 0) return current;
        float v = velocity;
        do
        {
            step = MathF.Min(step, remaining);
            int direction = Sign(target - current);
            float distance = MathF.Abs(target - current);
            float brakingDistance = v * v / acceleration;
            float speedChange = step * direction * acceleration;
            if (distance <= brakingDistance && Sign(v) == direction) v -= speedChange;
            else v = Math.Clamp(v + speedChange, -maxSpeed, maxSpeed);
            current += step * v;
            if (v < MathF.Sqrt(acceleration) && brakingDistance < distance && Sign(target - current) != direction)
            {
                velocity = 0;
                return target;
            }
            remaining -= step;
        }
        while (remaining > 0);
        velocity = v;
        return current;
    }

    public static Vector2 AccelerateTowards(Vector2 current, Vector2 target, ref Vector2 velocity, float acceleration,
        float maxSpeed = float.PositiveInfinity, float deltaTime = -1, float timeStep = -1)
    {
        var flat = new Vector3(velocity, 0);
        var next = AccelerateTowards(new Vector3(current, 0), new Vector3(target, 0), ref flat, acceleration, maxSpeed, deltaTime, timeStep);
        velocity = new Vector2(flat.X, flat.Y);
        return new Vector2(next.X, next.Y);
    }

    public static Vector3 AccelerateTowards(Vector3 current, Vector3 target, ref Vector3 velocity, float acceleration,
        float maxSpeed = float.PositiveInfinity, float deltaTime = -1, float timeStep = -1)
    {
        if (velocity.LengthSquared() == 0 && Approximately(Vector3.DistanceSquared(current, target), 0)) return target;
        float remaining = deltaTime < 0 ? Clock.Delta : deltaTime;
        float step = timeStep < 0 ? Clock.Step : timeStep;
        if (step == 0) return current;
        float root = MathF.Sqrt(acceleration);
        var v = velocity;
        do
        {
            step = MathF.Min(step, remaining);
            var offset = target - current;
            float distance = offset.Length();
            var direction = offset.Normalized();
            if (v.LengthSquared() / acceleration < distance || Vector3.Dot(offset, v) <= 0)
            {
                v += step * acceleration * direction;
                if (v.Length() > maxSpeed) v = v.Normalized() * maxSpeed;
            }
            else v -= step * acceleration * v.Normalized();

            // Correct the direction, the faster the more it is off. This uses the frame's delta even if the caller has given another time.
            float speed = v.Length();
            var desired = direction * speed;
            float deviation = Math.Clamp(Rotations.Angle(desired, v) / 180, 0, 1);
            v = Motion.MoveTowards(v, desired, Clock.Delta * (root + (acceleration - root) * deviation));

            float travel = step * speed;
            if (distance - travel < 0 && v.LengthSquared() / acceleration - travel < travel)
            {
                velocity = Vector3.Zero;
                return target;
            }
            remaining -= step;
            current += step * v;
        }
        while (remaining > 0);
        velocity = v;
        return current;
    }
}
