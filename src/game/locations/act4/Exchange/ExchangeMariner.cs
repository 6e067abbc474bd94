namespace Clv;

/// <summary>Holds a boat's motor: the arm goes where the rudder goes, and the body with the waves.</summary>
public class ExchangeMariner : VexelBehavior
{
    public ExchangeBoat boat;
    /// <summary>In shares of the clips.</summary>
    public float animationOffset;
    MarinerPose pose;

    protected override void Start() => SetupAnimations();
    protected override void OnEnabled() => SetupAnimations();

    public virtual void SetupAnimations() => pose = new MarinerPose(myAnimation);

    protected override void Update() => pose.Show(0.5f * boat.rudder + 0.5f + animationOffset, boat.wobbleMariner);

    public void Wave() => Get<CharacterGestures>()?.Enter("Wave");
}
