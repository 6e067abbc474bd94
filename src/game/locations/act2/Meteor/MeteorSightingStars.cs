/*
 * Builds a single mesh of points at the start, with one random position and grey tone per star.
 */
namespace Clv;

/// <summary>Creates a band of stars around the whole sky, densest along its middle.</summary>
public class MeteorSightingStars : VexelBehavior
{
    const float Radius = 400, Width = 25, Spread = 0.025f;

    public int starCount;

    protected override void Start()
    {
        var mesh = new Mesh { Name = "Stars" };
        for (int i = 0; i < starCount; i++)
        {
            float distance = SharedRandom.Value, side = SharedRandom.Value < 0.5f ? -1 : 1;
            // Cubing crowds the stars towards the middle: a distance of 0.5 gives 25 * 0.125,
            // about 3 degrees. Spread adds up to 0.6 degrees either way, which blurs the centre
            // line.
            float yaw = Width * (distance * distance * distance * side + Spread * (2 * SharedRandom.Value - 1)), tilt = 360 * SharedRandom.Value;
            // The yaw is applied first and moves the star off the middle. The tilt then carries it
            // round the full circle about the x axis.
            mesh.Positions.Add((Rotations.FromEuler(tilt, 0, 0) * Rotations.FromEuler(0, yaw, 0)).Rotate(Axis.Forward * Radius));
            float brightness = SharedRandom.Range(0.25f, 1f);
            mesh.Colours.Add(new Colour(brightness, brightness, brightness, brightness));
        }
        mesh.AddPart(Primitive.Points, [.. Enumerable.Range(0, starCount)]);
        myRenderer.mesh = mesh;
    }
}
