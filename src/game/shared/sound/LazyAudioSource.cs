/*
 * Checks distance, volume and pitch each frame, and stops and disables the source or enables and
 * plays it again when the result changes.
 */
namespace Clv;

/// <summary>Stops the node's sound while it is inaudible.</summary>
public class LazyAudioSource : VexelBehavior
{
    public static float epsilon = 0.05f;

    /// <summary>In metres.</summary>
    public float maxDistance = 500;
    public Listener audioListener;

    protected override void Start() => audioListener = Stage.FindFirst<Listener>();

    protected override void LateUpdate()
    {
        var source = myAudioSource;
        bool isNear = Vector3.Distance(audioListener.node.Position, node.Position) <= maxDistance;
        // One failing condition is enough to stop, but all must hold to restart. A volume or pitch
        // of exactly epsilon triggers neither by itself.
        if (source.enabled && (!isNear || source.volume < epsilon || source.pitch < epsilon))
        {
            source.Stop();
            StartCoroutine(TimeUtils.DelayOneFrame(() => source.enabled = false));
        }
        else if (!source.enabled && isNear && source.volume > epsilon && source.pitch > epsilon)
        {
            source.enabled = true;
            source.Play();
        }
    }
}
