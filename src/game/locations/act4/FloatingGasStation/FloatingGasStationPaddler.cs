namespace Clv;

/// <summary>Plays the paddling clip at this character's own speed and phase.</summary>
public class FloatingGasStationPaddler : VexelBehavior
{
    public float speed = 1, offset;

    protected override void Start()
    {
        var stroke = myAnimation.Play("FloatingGasStationPaddle");
        stroke.NormalizedTime = offset;
        stroke.Speed = speed;
    }
}
