/*
 * Counts down while the player character is in the volume, and sets the figure's clip going each
 * time the countdown ends. VorozedFarmForegroundFigure stops the clip again by setting its speed
 * to 0.
 */
namespace Clv;

/// <summary>Moves the character in the foreground now and then, while the player character is near.</summary>
public class VorozedFarmForegroundFigureTrigger : VexelBehavior
{
    public ClipPlayer figure;
    public Renderer weaverBody;
    public bool havePlayer;
    public float timeout;
    ClipState anim;

    protected override void Start()
    {
        anim = figure["VorozedFarmForegroundFigure"];
        anim.Speed = 0;
        // Enabled at speed 0, the clip stands still, and Update only has to raise the speed.
        anim.Enabled = true;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player") return;
        havePlayer = weaverBody.enabled = true;
        ResetTimeout();
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") havePlayer = false;
    }

    protected override void Update()
    {
        if (!havePlayer) return;
        timeout = Motion.MoveTowards(timeout, 0, Clock.Delta);
        if (timeout > 0) return;
        anim.Speed = 0.5f;
        ResetTimeout();
    }

    /// <summary>
    /// Gives 30 to 60 seconds; a random value of 0.5 gives 45.
    /// </summary>
    void ResetTimeout() => timeout = 30 + 30 * SharedRandom.Value;
}
