namespace Clv;

/// <summary>Shows the first pose of a clip, and plays it after a delay.</summary>
public class ZaveriSkeleton : VexelBehavior
{
    const float BoundsScale = 10;

    public string animationName;
    /// <summary>In seconds.</summary>
    public float animationDelay;
    public float speed = 1;
    public float timeout;
    bool animationTriggered, areBoundsExpanded;

    protected override void Start() => Restart();

    public void Restart()
    {
        myAnimation.Stop();
        myAnimation.Play(animationName).Speed = 0;
        timeout = animationDelay;
        animationTriggered = false;
        if (areBoundsExpanded) return;
        areBoundsExpanded = true;
        ExpandBounds(node);
    }

    protected override void Update()
    {
        timeout = TimeUtils.CountDown(timeout);
        if (timeout > 0 || animationTriggered) return;
        animationTriggered = true;
        myAnimation[animationName].Speed = speed;
    }

    /// <summary>The noise moves lines away from their positions. With larger bounds they are not culled at the edge of the image.</summary>
    public static void ExpandBounds(Node root)
    {
        foreach (var renderer in root.GetAllInChildren<Renderer>())
            if (renderer.mesh is { } mesh) mesh.Bounds.Size *= BoundsScale;
    }
}
