/*
 * Holds a position, rotation and scale together with a matrix and three direction axes that are
 * derived from them and cached. Each change writes the source values first, then rebuilds the
 * matrix, and reads axes from it only after that, because TransformDirection uses the matrix. The
 * axis setters work the other way round: they take a direction, derive a rotation from it, and
 * bring the remaining axes in line. Start from a constructor or identity, since a default value
 * has a scale and matrix of zeros.
 */
namespace Clv;

/// <summary>Position, rotation and scale, independent of any node. The matrix follows every change.</summary>
public struct Trs
{
    public static readonly Trs identity = new(Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// Derived from position, rotation and scale; code that writes one of these fields directly has
    /// to call UpdateMatrix afterwards.
    /// </summary>
    Matrix4x4 _matrix;
    Vector3 _position;
    Quaternion _rotation;
    Vector3 _scale;
    /// <summary>
    /// Not necessarily unit vectors: axes read from the matrix carry the scale, and an axis that
    /// was set keeps its given length.
    /// </summary>
    Vector3 _forward, _up, _right;

    /// <summary>Takes the node's position and rotation in the world, but its local scale.</summary>
    public Trs(Node node) : this(node.Position, node.Rotation, node.LocalScale) { }
    public Trs(Vector3 position, Quaternion rotation) : this(position, rotation, Vector3.One) { }
    public Trs(Vector3 position, Vector3 forward) : this(position, forward, Vector3.One) { }
    public Trs(Vector3 position, Vector3 forward, Vector3 scale) : this(position, forward, Axis.Up, scale) { }
    /// <summary>
    /// When LookRotation yields no rotation for the two directions, the identity is used.
    /// </summary>
    public Trs(Vector3 position, Vector3 forward, Vector3 up, Vector3 scale)
        : this(position, Rotations.LookRotation(forward, up) ?? Quaternion.Identity, scale) { }

    public Trs(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        _position = position;
        _rotation = rotation;
        _scale = scale;
        UpdateMatrix();
        UpdateAxes();
    }

    /// <summary>For row vectors: scale, then rotation, then translation.</summary>
    public readonly Matrix4x4 matrix => _matrix;

    public Vector3 position
    {
        readonly get => _position;
        set
        {
            // The axes need no update, because directions ignore the translation.
            _position = value;
            UpdateMatrix();
        }
    }

    /// <summary>The axes take over a new scale only when the rotation changes.</summary>
    public Vector3 scale
    {
        readonly get => _scale;
        set
        {
            _scale = value;
            UpdateMatrix();
        }
    }

    public Quaternion rotation
    {
        readonly get => _rotation;
        set
        {
            _rotation = value;
            UpdateMatrix();
            UpdateAxes();
        }
    }

    /// <summary>Keeps the length of the vector that is set. The other two axes follow.</summary>
    public Vector3 forward
    {
        readonly get => _forward;
        set
        {
            _forward = value;
            // Uses the old up axis as the hint; up and right are then read back from the new
            // matrix.
            SetLookRotation(value, _up);
            _up = TransformDirection(Axis.Up);
            _right = TransformDirection(Axis.Right);
        }
    }

    public Vector3 up
    {
        readonly get => _up;
        set
        {
            _up = value;
            // Forward has to be adapted to the new up axis first, because the rotation is built
            // from both.
            _forward = GeometryUtils.Orthogonal(_forward, value);
            SetLookRotation(_forward, value);
            _right = TransformDirection(Axis.Right);
        }
    }

    public Vector3 right
    {
        readonly get => _right;
        set
        {
            _right = value;
            _up = GeometryUtils.Orthogonal(_up, value);
            // Right × up gives forward, as X × Y = Z. The order of the operands matters: swapping
            // them would turn forward around.
            _forward = Vector3.Cross(value, _up);
            SetLookRotation(_forward, _up);
        }
    }

    public void LookRotation(Vector3 forward) => LookRotation(forward, Axis.Up);

    public void LookRotation(Vector3 forward, Vector3 up)
    {
        SetLookRotation(forward, up);
        UpdateOrthogonalAxes();
    }

    public void LookAt(Vector3 point) => LookRotation(point - _position, Axis.Up);
    public void LookAt(Vector3 point, Vector3 up) => LookRotation(point - _position, up);

    public void RotateAround(Vector3 center, Vector3 axis, float angle)
    {
        var turn = Rotations.FromAxisAngle(axis, angle);
        // Turns the offset from the centre: a half turn about Y around (1, 0, 0) takes (3, 0, 0)
        // to (-1, 0, 0).
        _position = center + turn.Rotate(_position - center);
        // The turn stands on the left, so it applies after the existing rotation, about an axis in
        // the outer space and not the transform's own.
        _rotation = turn * _rotation;
        UpdateMatrix();
        UpdateOrthogonalAxes();
    }

    public readonly Vector3 TransformPoint(Vector3 p) => Vector3.Transform(p, _matrix);
    /// <summary>Applies rotation and scale.</summary>
    public readonly Vector3 TransformDirection(Vector3 d) => Vector3.TransformNormal(d, _matrix);
    public readonly Vector3 InverseTransformPoint(Vector3 p) => Vector3.Transform(p, Inverse());
    public readonly Vector3 InverseTransformDirection(Vector3 d) => Vector3.TransformNormal(d, Inverse());

    /// <summary>
    /// Computed anew on each call, unlike the cached matrix.
    /// </summary>
    readonly Matrix4x4 Inverse()
    {
        Matrix4x4.Invert(_matrix, out var inverse);
        return inverse;
    }

    void SetLookRotation(Vector3 forward, Vector3 up)
    {
        // Without a valid result the previous rotation stays. The axes are left to the caller.
        _rotation = Rotations.LookRotation(forward, up) ?? _rotation;
        UpdateMatrix();
    }

    void UpdateMatrix()
    {
        _matrix = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
        // The product has no translation yet. With scale 2, no rotation and position (5, 0, 0),
        // the point (1, 0, 0) ends up at (7, 0, 0).
        _matrix.Translation = _position;
    }

    void UpdateAxes()
    {
        _forward = TransformDirection(Axis.Forward);
        _up = TransformDirection(Axis.Up);
        _right = TransformDirection(Axis.Right);
    }

    void UpdateOrthogonalAxes()
    {
        _forward = TransformDirection(Axis.Forward);
        _up = TransformDirection(Axis.Up);
        // The cross product makes right perpendicular to the other two axes, with the product of
        // their lengths as its length.
        _right = Vector3.Cross(_up, _forward);
    }
}

public static class TrsTransformInterop
{
    /// <summary>
    /// The result holds copied values and no reference to the node, so changing it does not move
    /// the node.
    /// </summary>
    public static Trs Capture(this Node node) => new(node);
}
