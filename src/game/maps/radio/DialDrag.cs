namespace Clv;

/// <summary>A hand that goes round a knob, as often as it likes: clockwise is up, and once round is the whole dial.</summary>
public class DialDrag
{
    /// <summary>Seconds since the hand has taken hold.</summary>
    public float time;
    float initialHeading, baseAngle, lastDeltaAngle, initialFreq;

    static float Heading(Vector2 reach) => MathF.Atan2(reach.Y, reach.X) * 180 / MathF.PI;

    public void Begin(Vector2 reach, float frequency)
    {
        initialHeading = Heading(reach);
        initialFreq = frequency;
        time = baseAngle = lastDeltaAngle = 0;
    }

    /// <summary>Where the dial is with the hand here.</summary>
    public float Turn(Vector2 reach)
    {
        float heading = Heading(reach), angle = Maths.DeflectionAngle(initialHeading - heading);
        if (MathF.Abs(angle) > 90 && angle * lastDeltaAngle < 0)
        {
            // Over the back of the knob: what was turned so far counts, and the hand begins anew from here.
            baseAngle += angle < 0 ? angle + 360 : angle - 360;
            initialHeading = heading;
            angle = 0;
        }
        lastDeltaAngle = angle;
        return Math.Clamp((angle + baseAngle) / 360 + initialFreq, 0, 1);
    }
}
