namespace Clv;

/// <summary>Sets light, fog and ferns to the progress of the hypnosis, by posing a clip.</summary>
public class ForestKitchenLight : VexelBehavior
{
    public ForestKitchenHypnosis hypnosis;
    public string clip;
    ClipState state;

    protected override void Start()
    {
        state = myAnimation[clip];
        state.Layer = 5;
        state.Speed = 0;
        state.Enabled = true;
    }

    protected override void Update() => state.NormalizedTime = hypnosis.time;
}
