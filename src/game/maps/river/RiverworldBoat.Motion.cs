/*
 * Animates a boat from its speed along the river. UpdateRocking smooths the speed into
 * normalizedSpeed, then derives rocking, drift and propeller rotation from it. UpdateWake uses the
 * same value, so it has to run after UpdateRocking to see this frame's speed, and it needs an
 * existing wake node. The smoothed values and accumulated times persist between frames.
 */
namespace Clv;

// Rocking, propeller and wake of a boat. The z axis of the rocking nodes points upwards.
public partial class RiverworldBoat
{
    /// <summary>Minimum speed in the propeller's formula, whose logarithm has no lower limit.</summary>
    const float MinPropellerSpeed = 0.2f;

    public Node wobbleTransform;
    /// <summary>A child of the rocking node, which cancels its tilt and vertical movement.</summary>
    public Node wobbleInverseTransform;
    public Node prop, wake;
    public float wobbleSpeed = 0.12f, wobbleAmplitude = 0.6f, bobAmplitude = 0.05f, bowBobAmplitude = 1, wakeAmplitude = 1;
    public float velocityFactor = 1, tilt = 0.5f, wakeLength = 0.05f, driftSpin = 3, driftOffset = 0.3f;

    public float normalizedSpeed, normalizedSpeedVelocity, driftAmplitude, driftVelocity, time, propTime, wakeAmp, wakeVelocity;
    public List<Renderer> wakeRenderers = [];

    void UpdateRocking()
    {
        float targetSpeed = maxSpeed > 0 ? MathF.Min(MathF.Abs(locationVelocity / maxSpeed * velocityFactor), 1) : 0;
        normalizedSpeed = Spring(normalizedSpeed, targetSpeed, ref normalizedSpeedVelocity, 1);
        driftAmplitude = Spring(driftAmplitude, Lerp.EaseInOut(1, 0, normalizedSpeed, 0, 0.25f), ref driftVelocity, 2);
        float speed = Math.Clamp(normalizedSpeed, 0, 1), angularSpeed = MathF.Tau * wobbleSpeed, driftPhase = angularSpeed * time;
        // Accumulates time, because its rate changes from 1.5 at rest to 1 at full speed;
        // multiplying the total time by the rate would make the phase jump.
        time += Clock.Delta * (1.5f - 0.5f * speed);
        float phase = angularSpeed * time, bob = (1 + speed) * (0.5f + 0.5f * MathF.Cos(phase));

        // Pitch runs at three quarters of the yaw's frequency, so the pair repeats only after four
        // yaw cycles.
        float pitch = wobbleAmplitude * (1 + speed) * MathF.Cos(phase / 1.3333334f) - bowBobAmplitude * bob * normalizedSpeed * tilt;
        float yaw = wobbleAmplitude * (1 + speed) * MathF.Sin(phase);
        float roll = driftAmplitude * driftSpin * MathF.Cos(0.1f * driftPhase);
        // An ellipse, twice as long in y; at rest with the default wobbleSpeed, a loop takes 1 /
        // (0.12 * 0.05 * 1.5), about 111 seconds.
        float x = driftAmplitude * driftOffset * MathF.Cos(0.05f * driftPhase), y = 2 * driftAmplitude * driftOffset * MathF.Sin(0.05f * driftPhase);
        float z = bobAmplitude * bowBobAmplitude * bob;
        if (wobbleTransform.Exists()) SetTransform(wobbleTransform, new Vector3(pitch, yaw, roll), new Vector3(x, y, z));
        if (wobbleInverseTransform.Exists()) SetTransform(wobbleInverseTransform, new Vector3(-pitch, -yaw, roll), new Vector3(x, y, -z));
        if (!prop.Exists()) return;
        // At full speed the rate is ln 1 + 1.5 = 1.5, or 1080 degrees per second. At 0.2 and below
        // it is about -0.11, a slow backward turn.
        propTime += Clock.Delta * (MathF.Log(MathF.Max(normalizedSpeed, MinPropellerSpeed)) + 1.5f);
        prop.LocalEuler = new Vector3(0, 720 * propTime, 0);

        static void SetTransform(Node node, Vector3 angles, Vector3 position)
        {
            node.LocalEuler = angles;
            node.LocalPosition = position;
        }
    }

    /// <summary>Fades the wake with the boat's speed, and bends it along the river.</summary>
    void UpdateWake()
    {
        wakeAmp = Spring(wakeAmp, normalizedSpeed * wakeAmplitude, ref wakeVelocity, 3);
        wake.LocalScale = new Vector3(0.1f + 0.9f * Math.Clamp(wakeAmp, 0, 1));
        var pathNodeBehind = River.GetTransformAt(location - wakeLength);
        // The dot product supplies the sign of the angle: positive when the boat heads to the
        // right of the path behind it.
        float angle = Rotations.Angle(node.Forward, pathNodeBehind.Forward) * (Vector3.Dot(pathNodeBehind.Right, node.Forward) > 0 ? 1 : -1);
        foreach (var renderer in wakeRenderers)
        {
            renderer.material.Set("_Alpha", wakeAmp);
            renderer.material.Set("_WakeRotation", angle);
        }
    }

    static float Spring(float from, float to, ref float velocity, float seconds) =>
        Maths.DampedSpring(from, to, ref velocity, seconds);
}
