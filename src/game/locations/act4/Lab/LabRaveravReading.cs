namespace Clv;

/// <summary>Moves Raverav's head while she reads a book.</summary>
public class LabRaveravReading : VexelBehavior
{
    /// <summary>Seconds until she looks at the other page.</summary>
    const float PageDuration = 10;

    public Node head;
    /// <summary>Cycles per second: while the head returns to the top of the page (second half of a cycle), and while it reads (first half).</summary>
    public float returnSpeed = 1, readSpeed = 0.1f;
    /// <summary>In degrees. Positive angles lower the head, so reading down a page needs a negative <see cref="readAngle"/>.</summary>
    public float readAngle = 10, pageAngle = 15;
    /// <summary>1 stops the nodding; only the turning of pages remains.</summary>
    public float boredomLevel;
    public float time;
    public float weight, weightVelocity, weightTarget;
    /// <summary>The page that she looks at: 1 is left, -1 right. Only the pitch of her head shows it.</summary>
    public float page, pageVelocity, pageTarget;
    public float pageTimeout;

    // ---- script methods

    public void StartReading() => weightTarget = 1;
    public void StopReading() => weightTarget = 0;
    public void LeftPage() => pageTarget = 1;
    public void RightPage() => pageTarget = -1;
    public void NoPage() => pageTarget = 0;
    public void SwitchPage() => pageTarget = pageTarget < 0 ? 1 : -1;
    public void SetBoredom(float value) => boredomLevel = value;

    public void SetBoredom(string value)
    {
        if (LabNumbers.ParseFloat(value) is { } number) boredomLevel = number;
    }

    public void SetPose(float number) => SetPose(FormattableString.Invariant($"{number}"));

    public void SetPose(string name)
    {
        if (myAnimation["RaveravReading" + name] != null) myAnimation.Play("RaveravReading" + name);
    }

    // ---- update

    protected override void LateUpdate()
    {
        pageTimeout = Motion.MoveTowards(pageTimeout, 0, Clock.Delta);
        if (pageTimeout == 0)
        {
            pageTimeout = PageDuration;
            SwitchPage();
        }
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, 32);
        page = Maths.AccelerateTowards(page, pageTarget, ref pageVelocity, 32);
        time += Clock.Delta * (time - MathF.Floor(time) < 0.5f ? readSpeed : returnSpeed);
        float angle = weight * (MathF.Cos(MathF.Tau * time) * readAngle * (1 - boredomLevel) + page * pageAngle);
        head.LocalRotation *= Rotations.FromEuler(angle, 0, 0);
    }
}
