namespace Clv;

/// <summary>Turns a dog's neck and head towards a target, along with the skin of its neck.</summary>
public class DevedTestPoi : VexelBehavior
{
    const float SmoothTime = 0.1f, NeckWeight = 0.5f, FullFoldAngle = 30;

    public Node target, eyes, neck, neck_fold, head, spine;
    /// <summary>Additional sideways rotation of the spine, neck and head, in degrees.</summary>
    public float bend;
    /// <summary>Largest angle from straight ahead, in degrees.</summary>
    public float maxDeltaAngle = 60;
    public float speed = 8;
    Vector3 direction = Axis.Forward;
    float influenceActual, influenceVelocity;

    protected override void LateUpdate()
    {
        foreach (var part in (Node[])[spine, neck, head]) part.Rotation = Rotations.FromAxisAngle(Axis.Up, bend) * part.Rotation;
        influenceActual = Maths.SmoothDampSnap(influenceActual, 1, ref influenceVelocity, SmoothTime);

        var targetDirection = node.DirectionToLocal((target.Position - neck.Position).Normalized());
        // Mirror a target behind the dog to the front, closer to the middle.
        if (targetDirection.Z < 0) targetDirection = new Vector3(MathF.Sign(targetDirection.X) * targetDirection.X * targetDirection.X, MathF.Sign(targetDirection.Y) * targetDirection.Y * targetDirection.Y, -targetDirection.Z).Normalized();
        var limited = Rotations.RotateTowards(Quaternion.Identity, Rotations.FromToRotation(Axis.Forward, targetDirection), maxDeltaAngle).Rotate(Axis.Forward);
        var turn = Quaternion.Slerp(Quaternion.Identity, Rotations.FromToRotation(direction, limited), Math.Clamp(Clock.Delta * speed, 0, 1));
        direction = turn.Rotate(direction).Normalized();
        var point = neck.Position + node.DirectionToWorld(direction) * Vector3.Distance(neck.Position, target.Position);

        var previousEuler = neck.LocalEuler;
        Face(neck, point, influenceActual * NeckWeight);
        float yaw = Rotations.DeltaAngle(previousEuler.Y, neck.LocalEuler.Y);
        DebugUtils.Set("e", yaw);
        if (yaw < 0) neck.LocalEuler += new Vector3(0, yaw, 0);
        neck_fold.LocalEuler += new Vector3(0, yaw, 0);
        neck_fold.LocalScale = neck_fold.LocalScale with { X = 1 + 0.5f * Math.Clamp(-yaw / FullFoldAngle, 0, 1) };
        Face(head, point, influenceActual);

        foreach (var part in (Node[])[neck, head]) DebugDraw.Axes(part.Position, 0.1f, part.Forward, part.Up);
        DebugDraw.Axes(point, 0.1f, target.Forward, target.Up);
    }

    /// <summary>Turns a bone so that the eyes, which move with it, look at the point. With a weight below 1, only part of the way.</summary>
    void Face(Node bone, Vector3 point, float weight)
    {
        if (Rotations.LookRotation(point - bone.Position, eyes.Up) is not { } lookRotation) return;
        var eyeRotation = Quaternion.Inverse(bone.Rotation) * eyes.Rotation;
        bone.Rotation = Quaternion.Slerp(bone.Rotation, lookRotation * Quaternion.Inverse(eyeRotation), weight);
    }
}
