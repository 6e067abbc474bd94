namespace Clv;

/// <summary>Hides the near side of the hull, or of the water, once the hull has opened completely, to save draw calls.</summary>
public class TugboatHullCull : VexelBehavior
{
    /// <summary>From this <see cref="TugboatStaging.peel"/> on, the shaders discard the whole side.</summary>
    const float FullPeelThreshold = 0.7f;

    public Node port, starboard;

    protected override void LateUpdate()
    {
        bool isOpen = TugboatStaging.main.peel > FullPeelThreshold, isSeenFromPort = Camera.Main.node.Position.X < 0;
        port.IsActive = !(isOpen && isSeenFromPort);
        starboard.IsActive = !(isOpen && !isSeenFromPort);
    }
}
