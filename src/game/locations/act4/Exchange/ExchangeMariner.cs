namespace Clv;

/// <summary>Poses a character at a boat's motor: the arm follows the rudder, the body leans with the waves.</summary>
public class ExchangeMariner : VexelBehavior
{
    public ExchangeBoat boat;
    /// <summary>Added to the time of the clips, as a fraction of their length.</summary>
    public float animationOffset;
    MarinerPose pose;

    protected override void Start() => SetupAnimations();
    protected override void OnEnabled() => SetupAnimations();

    public virtual void SetupAnimations() => pose = new MarinerPose(myAnimation);

    protected override void Update() => pose.Apply(0.5f * boat.rudder + 0.5f + animationOffset, boat.wobbleMariner);

    public void Wave() => Get<CharacterGestures>()?.Enter("Wave");
}
