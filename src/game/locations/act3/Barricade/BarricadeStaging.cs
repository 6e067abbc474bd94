namespace Clv;

/// <summary>Plays a scene without input, and loads the underground map when its clip is almost over.</summary>
public class BarricadeStaging : VexelBehavior
{
    const string ShotClip = "BarricadeTruckStop";
    const float EndThreshold = 0.95f;

    public ClipPlayer barricadeAnimation;
    /// <summary>Nodes that stay upright: the clip's rotation is undone in every frame.</summary>
    public Node motorcycleBody, motorcycleShadow;
    public bool sceneFinished;

    protected override void Start() => InputManager.Lock();

    protected override void Update()
    {
        if (sceneFinished || barricadeAnimation[ShotClip].NormalizedTime <= EndThreshold) return;
        sceneFinished = true;
        GameStateManager.SetGameVar("underworld-visited", "true", true);
        SceneChangeManager.LoadUnderworld();
    }

    protected override void LateUpdate() => motorcycleShadow.LocalEuler = motorcycleBody.LocalEuler = Vector3.Zero;
}
