namespace Clv;

/// <summary>Turns a character on the spot by 90 or 180 degrees. A guide bone in the clip contains the current angle.</summary>
public class CharacterTurnMovement : VexelBehavior
{
    /// <summary>Fraction of the clip after which it fades out.</summary>
    const float FadeOutStart = 0.95f;

    public int layer = 200;
    /// <summary>Playback speed: at 1, each clip takes one second.</summary>
    public float speed = 1;
    public Node guide;
    public bool turning;

    readonly List<ClipState> idles = [];
    ClipState qcw, qccw, hcw, hccw, state;
    float angle, delta;

    protected override void Create()
    {
        foreach (var clip in myAnimation.States)
        {
            if (clip.Name.EndsWith("Idle")) idles.Add(clip);
            else if (clip.Name.EndsWith("TurnQcw")) qcw = PrepareClip(clip);
            else if (clip.Name.EndsWith("TurnQccw")) qccw = PrepareClip(clip);
            else if (clip.Name.EndsWith("TurnHcw")) hcw = PrepareClip(clip);
            else if (clip.Name.EndsWith("TurnHccw")) hccw = PrepareClip(clip);
        }
    }

    ClipState PrepareClip(ClipState clip)
    {
        clip.Layer = layer;
        clip.NormalizedSpeed = speed;
        clip.Wrap = Wrap.Hold;
        return clip;
    }

    public void TurnQcw() => Turn(qcw);
    public void TurnQccw() => Turn(qccw);
    public void TurnHcw() => Turn(hcw);
    public void TurnHccw() => Turn(hccw);

    void Turn(ClipState clip)
    {
        if (turning || clip == null) return;
        state = clip;
        angle = node.LocalEuler.Y;
        state.NormalizedTime = 0;
        myAnimation.Play(state.Name);
        state.Weight = 0;
        turning = true;
    }

    /// <summary>Returns the guide's rotation around its x axis, from -180 to 180 degrees. Its Euler angle would be ambiguous beyond 90 degrees.</summary>
    float GetGuideAngle() => Rotations.DeltaAngle(0, 2 * MathF.Atan2(guide.LocalRotation.X, guide.LocalRotation.W) * Rotations.ToDegrees);

    protected override void LateUpdate()
    {
        if (!turning) return;
        float t = Math.Clamp(state.NormalizedTime, 0, 1);
        // The guide fades out with its clip, so its last angle is rounded.
        delta = t < FadeOutStart ? GetGuideAngle() : Maths.Quantize(delta, 90);
        state.Weight = Lerp.EaseInOut(0, 1, t, 0, 0.25f) * Lerp.EaseInOut(1, 0, t, FadeOutStart, 1 - FadeOutStart);
        if (t > 0.5f)
            foreach (var idle in idles) idle.NormalizedTime = 0;
        if (t >= 1)
        {
            state.Enabled = false;
            turning = false;
        }
        node.LocalEuler = new Vector3(0, angle + delta, 0);
    }
}
