/*
 * Holds the state of one streak and advances it by one frame per Update call, until its life span
 * is used up.
 */
namespace Clv;

/// <summary>A streak that flies and fades.</summary>
public class LineParticle(Vector3 position, Vector3 velocity, Vector3 acceleration, float length, Colour color, float lifeSpan, Colour endColor)
{
    public Vector3 position = position, velocity = velocity, acceleration = acceleration;
    public float length = length;
    public Colour startColor = color, endColor = endColor, particleColor = color;
    public Vector3 startPoint = position, endPoint = position;
    public bool active = true;
    public float lifeSpan = lifeSpan;
    public readonly float initialLifeSpan = lifeSpan;

    public void Update()
    {
        if (!active) return;
        velocity += acceleration * Clock.Delta;
        startPoint = position + velocity * Clock.Delta;
        // The tail is measured from the position before this step, so the streak also covers the
        // distance just moved: length 2 and a step of 1 draw 3 units.
        endPoint = position - velocity.Normalized() * length;
        position = startPoint;
        lifeSpan -= Clock.Delta;
        // The fraction falls from 1 to 0, moving the colour from startColor to endColor.
        particleColor = Colour.Mix(endColor, startColor, lifeSpan / initialLifeSpan);
        active = lifeSpan > 0;
    }
}
