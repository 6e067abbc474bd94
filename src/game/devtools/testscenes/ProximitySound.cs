namespace Clv;

/// <summary>Pans the node's sound by its position on screen, and makes it louder the closer the listener is.</summary>
public class ProximitySound : Behaviour
{
    public Node listener;
    /// <summary>Distances at which the sound is loudest, and at which it is silent. In metres.</summary>
    public float minDistance = 1, maxDistance = 14;

    protected override void LateUpdate()
    {
        var source = Get<SoundSource>();
        float distanceFraction = Math.Clamp((Vector3.Distance(node.Position, listener.Position) - minDistance) / (maxDistance - minDistance), 0, 1);
        source.volume = (1 - distanceFraction) * (1 - distanceFraction);
        source.pan = Math.Clamp(Camera.Main.WorldToViewport(node.Position).X * 2 - 1, -1, 1) * 0.8f;
    }
}
