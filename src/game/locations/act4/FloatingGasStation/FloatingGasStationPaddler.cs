namespace Clv;

/// <summary>Paddles, at a pace and from a moment of his own.</summary>
public class FloatingGasStationPaddler : VexelBehavior
{
    public float speed = 1, offset;

    protected override void Start()
    {
        var stroke = myAnimation.Play("FloatingGasStationPaddle");
        stroke.normalizedTime = offset;
        stroke.speed = speed;
    }
}
