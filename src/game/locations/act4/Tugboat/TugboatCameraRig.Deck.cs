namespace Clv;

// The line of the deck: two straight sides, and half a circle round bow and stern, as wide as the boat.
public partial class TugboatCameraRig
{
    float StraightEnd => hullExtentZ - turnRadius;
    float Stretch => hullExtentX / turnRadius;

    bool OnStraight(float z) => side != 0 || MathF.Abs(z) < StraightEnd;
    float ChosenSide(float x) => side == 0 ? x : side * hullExtentX;

    /// <summary>The nearest place on the line, facing away from the boat. What is given no other node to write moves there itself.</summary>
    public void Clamp(Node target, Node output = null)
    {
        var p = target.Position;
        float x = ChosenSide(p.X);
        if (!output.Exists())
        {
            output = target;
            x /= Stretch;
        }
        if (OnStraight(p.Z))
        {
            int s = Maths.Sign(p.Z);
            output.LocalPosition = p with { X = Maths.Sign(x) * hullExtentX };
            output.LocalEuler = new Vector3(0, x >= 0 ? 90 - s : s - 90, 0);
            return;
        }
        var (outwards, centre) = Outwards(x, p.Z);
        output.LocalPosition = new Vector3(Stretch * outwards.X * turnRadius, p.Y, centre + outwards.Z * turnRadius);
        output.Forward = output.Parent?.Rotation.Rotate(outwards) ?? outwards;
    }

    /// <summary>The same for somebody's finger.</summary>
    public Vector3 Clamp(Vector3 point)
    {
        float x = ChosenSide(point.X);
        if (OnStraight(point.Z)) return point with { X = Maths.Sign(x) * hullExtentX };
        var (outwards, centre) = Outwards(point.X, point.Z);
        return new Vector3(hullExtentX * outwards.X, point.Y, centre + outwards.Z * turnRadius);
    }

    /// <summary>Away from the boat.</summary>
    public Vector3 ClampDirection(Vector3 point) => OnStraight(point.Z)
        ? new Vector3(Maths.Sign(ChosenSide(point.X)) + 0.01f * Maths.Sign(point.Z), 0, 0)
        : Outwards(point.X, point.Z).Direction;

    (Vector3 Direction, float Centre) Outwards(float x, float z)
    {
        float centre = Math.Clamp(z, -StraightEnd, StraightEnd);
        return (new Vector3(x, 0, z - centre).Normalized(), centre);
    }
}
