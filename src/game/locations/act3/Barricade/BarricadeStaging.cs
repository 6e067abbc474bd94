namespace Clv;

/// <summary>One looks on, and then one is below.</summary>
public class BarricadeStaging : VexelBehavior
{
    const string Shot = "BarricadeTruckStop";
    const float NearlyOver = 0.95f;

    public ClipPlayer barricadeAnimation;
    /// <summary>These stand upright, whatever the clip does with them.</summary>
    public Node motorcycleBody, motorcycleShadow;
    public bool sceneFinished;

    protected override void Start() => InputManager.Lock();

    protected override void Update()
    {
        if (sceneFinished || barricadeAnimation[Shot].normalizedTime <= NearlyOver) return;
        sceneFinished = true;
        GameStateManager.SetGameVar("underworld-visited", "true", true);
        SceneChangeManager.LoadUnderworld();
    }

    protected override void LateUpdate() => motorcycleShadow.LocalEuler = motorcycleBody.LocalEuler = Vector3.Zero;
}
