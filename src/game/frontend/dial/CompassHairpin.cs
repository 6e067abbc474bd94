/*
 * Turns a needle to the angle given by SetRotation and lets its pin lean towards the pointer, the
 * stick or the last selected section. SetRotation stores a target; Update moves the needle there
 * over the frames and then computes the lean on top of it. CompassSection switches the lean
 * through pull and sets the angle on activation. Update also leaves velocity and vibrate behind,
 * which Revidod.UpdateSounds turns into volumes.
 */
namespace Clv;

/// <summary>The needle of the dial. It turns to the chosen section, and leans towards what the player points at.</summary>
[Order(5)]
public class CompassHairpin : VexelBehavior
{
    const float LeanAcceleration = 10, TremblesPerSecond = 10;

    [Singleton] public static CompassHairpin main;
    public float acceleration, inaccuracy, magnetism;
    /// <summary>For the sounds of the dial: how fast the needle turns, and how strongly it is pulled.</summary>
    public float velocity, vibrate;
    public float angle, angleTarget, angleVelocity;
    public bool pull;
    public float pullTime, pullVelocity, magTime, magTarget, magVelocity;
    public Node hairpin, pin, glow, pullReference;

    readonly Noise1 noisex = new(64), noisey = new(64);

    protected override void Create()
    {
        hairpin = Find("Null/Hairpin");
        pin = hairpin.Find("Pin");
        glow = hairpin.Find("Glow");
        pullReference = Find("Null/Pull");
    }

    /// <summary>Turns the needle to an angle, always forwards and by less than one revolution.</summary>
    public void SetRotation(float a, bool immediate)
    {
        float currentAngle = Math.Clamp(angle - 360 * MathF.Floor(angle / 360), 0, 360);
        // Expects a from 0 to 360. The angle keeps counting past full turns: at 370, where
        // currentAngle is 10, a = 90 gives 450, and a = 5 gives 370 + 350 + 5 = 725.
        angleTarget = a < currentAngle ? angle + (360 - currentAngle) + a : angle + (a - currentAngle);
        if (!immediate) return;
        angle = angleTarget;
        angleVelocity = 0;
    }

    public void Pull() => pull = true;
    public void Release() => pull = false;

    protected override void Update()
    {
        float dt = Clock.Delta;
        double t = Clock.Time;
        angle = Maths.AccelerateTowards(angle, angleTarget, ref angleVelocity, acceleration, acceleration);
        hairpin.LocalEuler = new Vector3(0, 0, angle);
        double coffee = t * Revidod.main.coffee;
        float tremble = MathF.Abs(angleVelocity) * inaccuracy * Revidod.main.inaccuracy;
        hairpin.LocalPosition = new Vector3((2 * noisex.Cubic(coffee) - 1) * tremble, (2 * noisey.Cubic(coffee) - 1) * tremble, 0);
        pullTime = Maths.AccelerateTowards(pullTime, pull ? 1 : 0, ref pullVelocity, LeanAcceleration);

        // Clears the lean of the last frame, so that the tension is measured from the resting pin.
        pin.LocalRotation = Quaternion.Identity;
        pullReference.Up = GetTargetDirection();
        var targetDirection = pullReference.Up;
        float tension = Rotations.Angle(targetDirection, pin.Up) / 180;
        // The tension runs from 0 (aligned) to 1 (opposite), so the product is 0 at both ends and
        // peaks at 0.25 for a right angle.
        magTarget = (1 - tension) * tension * (Vector3.Dot(targetDirection, pin.Right) < 0 ? 1 : -1);
        magTime = Maths.AccelerateTowards(magTime, magTarget, ref magVelocity, LeanAcceleration);
        // Fades the lean out while the needle turns: it is gone once the step of a frame reaches
        // 0.1 degrees.
        float steadiness = 1 - MathF.Min(MathF.Abs(angleVelocity * dt * 10), 1);
        float lean = magTime * magnetism + 0.5f * tension * MathF.Sin(2 * MathF.PI * TremblesPerSecond * t);
        pin.LocalEuler = new Vector3(0, 0, steadiness * pullTime * lean);
        glow.LocalPosition = new Vector3(2 * noisex.Cubic(t * 0.01f) - 1, 2 * noisey.Cubic(t * 0.01f) - 1, 0);
        velocity = angleVelocity / acceleration;
        vibrate = tension * pullTime;
    }

    static Vector3 GetTargetDirection()
    {
        if (!Gamepad.Live(Revidod.main)) return Pointer.GetWorldPoint().Normalized();
        // A deflection of up to 0.1 counts as no input, and the last selected section gives the
        // direction instead.
        var stick = Stick.main.Exists() ? Stick.main.offset : default;
        if (stick.Length() > 0.1f) return new Vector3(stick.X, 0, stick.Y).Normalized();
        return CompassSection.lastSelected is { } section ? -section.hint.node.Up : Vector3.Zero;
    }
}
