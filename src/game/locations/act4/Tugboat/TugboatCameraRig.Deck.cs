namespace Clv;

// The deck line: two straight sides, joined at bow and stern by half an ellipse each.
public partial class TugboatCameraRig
{
    float StraightEnd => hullExtentZ - turnRadius;
    float WidthRatio => hullExtentX / turnRadius;

    bool IsOnStraight(float z) => side != 0 || MathF.Abs(z) < StraightEnd;
    float GetSideX(float x) => side == 0 ? x : side * hullExtentX;

    /// <summary>Moves <paramref name="output"/> from the position of <paramref name="target"/> onto the deck line, facing away from the boat. Without an output, the target itself moves there.</summary>
    public void Clamp(Node target, Node output = null)
    {
        var p = target.Position;
        float x = GetSideX(p.X);
        if (!output.Exists())
        {
            output = target;
            x /= WidthRatio;
        }
        if (IsOnStraight(p.Z))
        {
            int s = Maths.Sign(p.Z);
            output.LocalPosition = p with { X = Maths.Sign(x) * hullExtentX };
            output.LocalEuler = new Vector3(0, x >= 0 ? 90 - s : s - 90, 0);
            return;
        }
        var (outward, centreZ) = GetOutwardDirection(x, p.Z);
        output.LocalPosition = new Vector3(WidthRatio * outward.X * turnRadius, p.Y, centreZ + outward.Z * turnRadius);
        output.Forward = output.Parent?.Rotation.Rotate(outward) ?? outward;
    }

    /// <summary>Returns a pointer position, moved onto the deck line.</summary>
    public Vector3 Clamp(Vector3 point)
    {
        float x = GetSideX(point.X);
        if (IsOnStraight(point.Z)) return point with { X = Maths.Sign(x) * hullExtentX };
        var (outward, centreZ) = GetOutwardDirection(point.X, point.Z);
        return new Vector3(hullExtentX * outward.X, point.Y, centreZ + outward.Z * turnRadius);
    }

    /// <summary>Returns the direction away from the boat at a point of the deck line.</summary>
    public Vector3 ClampDirection(Vector3 point) => IsOnStraight(point.Z)
        ? new Vector3(Maths.Sign(GetSideX(point.X)) + 0.01f * Maths.Sign(point.Z), 0, 0)
        : GetOutwardDirection(point.X, point.Z).Direction;

    (Vector3 Direction, float CentreZ) GetOutwardDirection(float x, float z)
    {
        float centreZ = Math.Clamp(z, -StraightEnd, StraightEnd);
        return (new Vector3(x, 0, z - centreZ).Normalized(), centreZ);
    }
}
