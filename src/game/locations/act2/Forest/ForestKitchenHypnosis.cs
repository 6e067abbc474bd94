namespace Clv;

/// <summary>The doctor's hypnosis: the objects of the kitchen disappear one after another, and the forest behind the walls becomes visible.</summary>
public class ForestKitchenHypnosis : VexelBehavior
{
    /// <summary>Degrees by which the curtains swing into the room.</summary>
    const float CurtainSwing = 40;

    /// <summary>Progress, 0 to 1.</summary>
    public float time;
    public float targetTime;
    /// <summary>Change of the progress per second.</summary>
    public float speed = 0.02f;
    public List<Node> knockoutObjects = [];
    public Node trees, doctor, curtains;
    public float doctorDisappearTime = 0.5f;
    public Vector3 curtainAngles;

    Renderer[] knockoutRenderers;
    Renderer treesRenderer;

    protected override void Start()
    {
        knockoutRenderers = [.. knockoutObjects.Select(knockoutObject => knockoutObject.Get<Renderer>())];
        treesRenderer = trees.Get<Renderer>();
        curtainAngles = curtains.LocalEuler;
        EventManager.AddEventListener("hypnotize", () => targetTime = 1);
    }

    protected override void Update()
    {
        time = Motion.MoveTowards(time, targetTime, Clock.Delta * speed);
        float knockout = Lerp.Linear(1, 0, time, 0, doctorDisappearTime);
        Material.Global.Set("_ForestKitchenKnockout", knockout);
        Material.Global.Set("_ForestKitchenDissolve", Lerp.Linear(0, 1, time, 0.15f, 0.8f));
        Material.Global.Set("_ForestKitchenHypnosis", Lerp.Linear(0, 1, time, 0.15f, 0.3f));
        treesRenderer.material.Set("_NoiseOffset", Lerp.Linear(0.4f, 1, time));
        curtains.LocalEuler = curtainAngles + new Vector3(Lerp.EaseInOut(0, CurtainSwing, time, doctorDisappearTime, 1 - doctorDisappearTime), 0, 0);
        foreach (var renderer in knockoutRenderers)
        {
            renderer.material.Set("_Albedo", knockout);
            renderer.material.Set("_Emit", knockout);
        }
        doctor.IsActive = time < doctorDisappearTime;
    }
}
