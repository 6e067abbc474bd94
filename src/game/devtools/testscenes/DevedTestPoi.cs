namespace Clv;

/// <summary>A dog's neck and head turn to something, the skin of the neck along with them.</summary>
public class DevedTestPoi : VexelBehavior
{
    const float Smoothing = 0.1f, NeckShare = 0.5f, FullFold = 30;

    public Node target, eyes, neck, neck_fold, head, spine;
    /// <summary>Turns all three aside, beyond what the clips do.</summary>
    public float bend;
    /// <summary>The widest look from straight ahead.</summary>
    public float maxDeltaAngle = 60;
    public float speed = 8;
    Vector3 direction = Axis.Forward;
    float influenceActual, influenceVelocity;

    protected override void LateUpdate()
    {
        foreach (var part in (Node[])[spine, neck, head]) part.Rotation = Turns.Around(Axis.Up, bend) * part.Rotation;
        influenceActual = Maths.SmoothDampSnap(influenceActual, 1, ref influenceVelocity, Smoothing);

        var wanted = node.DirectionToLocal((target.Position - neck.Position).Unit());
        // What is behind it is looked for in front, gently to that side.
        if (wanted.Z < 0) wanted = new Vector3(MathF.Sign(wanted.X) * wanted.X * wanted.X, MathF.Sign(wanted.Y) * wanted.Y * wanted.Y, -wanted.Z).Unit();
        var limited = Turns.Towards(Quaternion.Identity, Turns.FromTo(Axis.Forward, wanted), maxDeltaAngle).Times(Axis.Forward);
        var turn = Quaternion.Slerp(Quaternion.Identity, Turns.FromTo(direction, limited), Math.Clamp(Clock.Delta * speed, 0, 1));
        direction = turn.Times(direction).Unit();
        var point = neck.Position + node.DirectionToWorld(direction) * Vector3.Distance(neck.Position, target.Position);

        var before = neck.LocalEuler;
        Face(neck, point, influenceActual * NeckShare);
        float yaw = Turns.Between(before.Y, neck.LocalEuler.Y);
        DebugUtils.Set("e", yaw);
        if (yaw < 0) neck.LocalEuler += new Vector3(0, yaw, 0);
        neck_fold.LocalEuler += new Vector3(0, yaw, 0);
        neck_fold.LocalScale = neck_fold.LocalScale with { X = 1 + 0.5f * Math.Clamp(-yaw / FullFold, 0, 1) };
        Face(head, point, influenceActual);

        foreach (var part in (Node[])[neck, head]) Sketch.Axes(part.Position, 0.1f, part.Forward, part.Up);
        Sketch.Axes(point, 0.1f, target.Forward, target.Up);
    }

    /// <summary>Turns a bone until the eyes that it carries would see the point.</summary>
    void Face(Node bone, Vector3 point, float share)
    {
        if (Turns.Looking(point - bone.Position, eyes.Up) is not { } look) return;
        var seen = Quaternion.Inverse(bone.Rotation) * eyes.Rotation;
        bone.Rotation = Quaternion.Slerp(bone.Rotation, look * Quaternion.Inverse(seen), share);
    }
}
