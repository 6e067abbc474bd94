namespace Clv;

/// <summary>Pans the node's sound by its position on screen, and makes it louder the closer the listener is.</summary>
public class ProximitySound : Behaviour
{
    public Node listener;
    /// <summary>Distances at which the sound is loudest, and at which it is silent. In metres.</summary>
    public float near = 1, far = 14;

    protected override void LateUpdate()
    {
        var source = Get<SoundSource>();
        float away = Math.Clamp((Vector3.Distance(node.Position, listener.Position) - near) / (far - near), 0, 1);
        source.volume = (1 - away) * (1 - away);
        source.pan = Math.Clamp(Camera.Main.WorldToViewport(node.Position).X * 2 - 1, -1, 1) * 0.8f;
    }
}
