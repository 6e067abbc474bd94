namespace Clv;

/// <summary>Once the boat has opened, its side, and the water before it, need not be drawn at all.</summary>
public class TugboatHullCull : VexelBehavior
{
    /// <summary>From here on nothing is left of it: see the shaders.</summary>
    const float Gone = 0.7f;

    public Node port, starboard;

    protected override void LateUpdate()
    {
        bool open = TugboatStaging.main.peel > Gone, fromPort = Camera.Main.node.Position.X < 0;
        port.Active = !(open && fromPort);
        starboard.Active = !(open && !fromPort);
    }
}
