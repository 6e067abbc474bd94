namespace Clv;

public class ForestKitchenStep
{
    public string eventName;
    /// <summary>How far the hypnosis goes then.</summary>
    public float time;
}

/// <summary>The room waits for whoever reads slowly: nothing goes before the doctor has said so.</summary>
public class ForestKitchenPacing : VexelBehavior
{
    public ForestKitchenHypnosis hypnosis;
    /// <summary>A second, on the way from one step to the next.</summary>
    public float speed = 0.05f;
    public List<ForestKitchenStep> steps = [];
    public float reached;

    protected override void Start()
    {
        foreach (var step in steps) EventManager.AddEventListener(step.eventName, () => reached = MathF.Max(reached, step.time));
    }

    protected override void Update() => hypnosis.speed = hypnosis.time < reached ? speed : 0;
}
