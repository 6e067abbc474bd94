namespace Clv;

/// <summary>A manual that is opened, closed, and finally thrown overboard.</summary>
public class TugboatManual : VexelBehavior
{
    const float Blend = 0.5f;

    /// <summary>Plays the flight of the book.</summary>
    public ClipPlayer trajectory;
    public Renderer book;
    ClipState trajState;

    protected override void Create()
    {
        myAnimation.Play("ManualClose");
        trajState = trajectory["ManualToss"];
    }

    public void Open() => myAnimation.CrossFade("ManualOpen", Blend);
    public void Close() => myAnimation.CrossFade("ManualClose", Blend);
    public void Partial() => myAnimation.CrossFade("ManualPartial", Blend);
    public void PlayTrajectory() => trajectory.Play("ManualToss");

    protected override void Update() => book.material.Set("_TintAmplitude", 2 - 1.5f * Math.Clamp(trajState.NormalizedTime, 0, 1));
}
