namespace Clv;

/// <summary>Is heard from where it stands in the picture, and louder the nearer somebody is.</summary>
public class ProximitySound : Behaviour
{
    public Node listener;
    /// <summary>In metres: where it is loudest, and where it can no longer be heard.</summary>
    public float near = 1, far = 14;

    protected override void LateUpdate()
    {
        var source = Get<SoundSource>();
        float away = Math.Clamp((Vector3.Distance(node.Position, listener.Position) - near) / (far - near), 0, 1);
        source.volume = (1 - away) * (1 - away);
        source.pan = Math.Clamp(Camera.Main.WorldToViewport(node.Position).X * 2 - 1, -1, 1) * 0.8f;
    }
}
