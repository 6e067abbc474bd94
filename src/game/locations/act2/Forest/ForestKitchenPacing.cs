namespace Clv;

public class ForestKitchenStep
{
    public string eventName;
    /// <summary>Progress of the hypnosis that this event allows.</summary>
    public float allowedProgress;
}

/// <summary>Lets the hypnosis continue only as far as the doctor has got in the conversation, so that it waits for slow readers.</summary>
public class ForestKitchenPacing : VexelBehavior
{
    public ForestKitchenHypnosis hypnosis;
    /// <summary>Progress per second until the allowed value is reached.</summary>
    public float speed = 0.05f;
    public List<ForestKitchenStep> steps = [];
    public float allowedProgress;

    protected override void Start()
    {
        foreach (var step in steps) EventManager.AddEventListener(step.eventName, () => allowedProgress = MathF.Max(allowedProgress, step.allowedProgress));
    }

    protected override void Update() => hypnosis.speed = hypnosis.time < allowedProgress ? speed : 0;
}
