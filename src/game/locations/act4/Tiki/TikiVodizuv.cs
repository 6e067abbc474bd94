namespace Clv;

/// <summary>Sets the speed of Vodizuv's swaying clip.</summary>
public class TikiVodizuv : VexelBehavior
{
    public float speed = 1;
    ClipState sitState;

    protected override void Create() => sitState = myAnimation.GetRequiredClip("VodizuvTikiSit");
    protected override void Update() => sitState.Speed = speed * MathF.Tau / sitState.Length;
}
