namespace Clv;

/// <summary>Blends two clips of a character at a motor, leaning to port and to starboard. The time of both clips sets the arm's direction.</summary>
public sealed class MarinerPose
{
    const int Layer = 100;

    readonly ClipState port, starboard;

    public MarinerPose(ClipPlayer player)
    {
        (port, starboard) = (player.GetRequiredClip("MarinerMotorPort"), player.GetRequiredClip("MarinerMotorStarboard"));
        foreach (var state in (ReadOnlySpan<ClipState>)[port, starboard]) (state.Speed, state.Layer) = (0, Layer);
    }

    /// <summary>Poses the character. <paramref name="normalizedTime"/> goes from 0 to 1, <paramref name="wobble"/> from -1 (port) to 1 (starboard).</summary>
    public void Apply(float normalizedTime, float wobble)
    {
        port.NormalizedTime = starboard.NormalizedTime = normalizedTime;
        starboard.Weight = 0.5f * wobble + 0.5f;
        port.Weight = 1 - starboard.Weight;
        if (!port.Enabled) port.Enabled = starboard.Enabled = true;
    }
}
