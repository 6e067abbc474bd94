// Waits for its owner.
namespace Clv;

public struct CurveSample
{
    public Vector3 position, forward, right, up;
    public float radius, tilt;
}

/// <summary>A library of named paths.</summary>
public class Curve
{
    public class Spline
    {
        public string name;
        public float length;
        public bool cyclic;
        public CurveSample Sample(float len) => default;
    }

    public Spline[] splines = [];
    public Spline FindByName(string name) => null;
}
