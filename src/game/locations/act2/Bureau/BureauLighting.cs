namespace Clv;

/// <summary>The light level of the whole house: <see cref="blend"/> is 0 while the offices are lit, and 1 in the dark.</summary>
public class BureauLighting : VexelBehavior
{
    [Singleton] public static BureauLighting main;
    public static float minLighting = 0.4f;

    public float blend;
    public float foregroundIntensity, backgroundIntensity;
    public bool transition;
    public float transitionTarget;
    /// <summary>Seconds for the whole range from lit to dark.</summary>
    public float transitionDuration;

    protected override void Create()
    {
        UpdateShaders();
    }

    public void StartTransition(float target, float duration) => (transitionTarget, transitionDuration, transition) = (target, duration, true);
    public void ClearTransition() => (transitionTarget, transitionDuration, transition) = (0, 0, false);

    protected override void Update()
    {
        UpdateShaders();
        if (!transition) return;
        float step = transitionDuration > 0 ? Clock.Delta / transitionDuration : float.PositiveInfinity;
        blend = Motion.MoveTowards(blend, transitionTarget, step);
        transition = !Maths.Approximately(blend, transitionTarget);
    }

    void UpdateShaders()
    {
        foregroundIntensity = Lerp.Linear(minLighting, 1, 1 - blend);
        backgroundIntensity = Lerp.Linear(minLighting, 1, blend);
        Material.Global.Set("_BureauForegroundIntensity", foregroundIntensity);
        Material.Global.Set("_BureauBackgroundIntensity", backgroundIntensity);
    }
}
