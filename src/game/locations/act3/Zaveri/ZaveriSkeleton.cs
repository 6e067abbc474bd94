namespace Clv;

/// <summary>Somebody who stands still at first, and then does one thing, at his own pace.</summary>
public class ZaveriSkeleton : VexelBehavior
{
    const float Room = 10;

    public string animationName;
    /// <summary>Seconds.</summary>
    public float animationDelay;
    public float speed = 1;
    public float timeout;
    bool animationTriggered, widened;

    protected override void Start() => Begin();

    public void Begin()
    {
        myAnimation.Stop();
        myAnimation.Play(animationName).speed = 0;
        timeout = animationDelay;
        animationTriggered = false;
        if (widened) return;
        widened = true;
        Widen(node);
    }

    protected override void Update()
    {
        timeout = TimeUtils.CountDown(timeout);
        if (timeout > 0 || animationTriggered) return;
        animationTriggered = true;
        myAnimation[animationName].speed = speed;
    }

    /// <summary>The beam strays beyond the lines that it draws: they must not be left out at the edge of the picture.</summary>
    public static void Widen(Node drawn)
    {
        foreach (var renderer in drawn.GetAllInChildren<Renderer>())
            if (renderer.mesh is { } mesh) mesh.bounds.Size *= Room;
    }
}
