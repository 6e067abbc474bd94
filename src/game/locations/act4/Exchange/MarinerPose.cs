namespace Clv;

/// <summary>Two clips of somebody at a motor, leaning to port and to starboard. A share of both says where the arm is.</summary>
public sealed class MarinerPose
{
    const int Layer = 100;

    readonly ClipState port, starboard;

    public MarinerPose(ClipPlayer player)
    {
        (port, starboard) = (player.GetRequiredClip("MarinerMotorPort"), player.GetRequiredClip("MarinerMotorStarboard"));
        foreach (var state in (ReadOnlySpan<ClipState>)[port, starboard]) (state.speed, state.layer) = (0, Layer);
    }

    /// <summary>The wave goes from -1 to 1.</summary>
    public void Show(float share, float wave)
    {
        port.normalizedTime = starboard.normalizedTime = share;
        starboard.weight = 0.5f * wave + 0.5f;
        port.weight = 1 - starboard.weight;
        if (!port.enabled) port.enabled = starboard.enabled = true;
    }
}
