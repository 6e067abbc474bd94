namespace Clv;

/// <summary>Converts drags around the centre of a knob into positions of a dial. Clockwise increases the value, and one revolution covers the whole dial.</summary>
public class DialDrag
{
    /// <summary>Duration of the drag, in seconds.</summary>
    public float Duration;
    float initialHeading, baseAngle, lastDeltaAngle, initialFrequency;

    static float GetHeading(Vector2 offset) => MathF.Atan2(offset.Y, offset.X) * 180 / MathF.PI;

    public void Begin(Vector2 offset, float frequency)
    {
        initialHeading = GetHeading(offset);
        initialFrequency = frequency;
        Duration = baseAngle = lastDeltaAngle = 0;
    }

    /// <summary>Returns the dial's position, from 0 to 1, for the pointer's offset from the centre.</summary>
    public float Turn(Vector2 offset)
    {
        float heading = GetHeading(offset), angle = Maths.DeflectionAngle(initialHeading - heading);
        if (MathF.Abs(angle) > 90 && angle * lastDeltaAngle < 0)
        {
            // The pointer has crossed the point opposite to its start. Keep the angle so far, and measure from here on.
            baseAngle += angle < 0 ? angle + 360 : angle - 360;
            initialHeading = heading;
            angle = 0;
        }
        lastDeltaAngle = angle;
        return Math.Clamp((angle + baseAngle) / 360 + initialFrequency, 0, 1);
    }
}
