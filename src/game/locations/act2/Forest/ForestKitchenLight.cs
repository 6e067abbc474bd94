namespace Clv;

/// <summary>Light, air and ferns of the kitchen: a clip that stands where the hypnosis stands.</summary>
public class ForestKitchenLight : VexelBehavior
{
    public ForestKitchenHypnosis hypnosis;
    public string clip;
    ClipState state;

    protected override void Start()
    {
        state = myAnimation[clip];
        state.layer = 5;
        state.speed = 0;
        state.enabled = true;
    }

    protected override void Update() => state.normalizedTime = hypnosis.time;
}
