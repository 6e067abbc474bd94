namespace Clv;

/// <summary>The front of the church, which would hide the interior. It fades out while the player is inside or underground.</summary>
public class DistilleryChurchFront : VexelBehavior
{
    const float Seconds = 1.2f;

    public float shown = 1;
    Renderer[] parts;

    protected override void Create() => parts = [.. node.GetAllInChildren<Renderer>()];

    protected override void Update()
    {
        var light = DistilleryStaging.main;
        bool open = light.havePlayerInChurch || light.playerUnderground || !DistilleryPew.main.atTop;
        if (shown == (open ? 0 : 1)) return;
        shown = Motion.MoveTowards(shown, open ? 0 : 1, Clock.Delta / Seconds);
        foreach (var part in parts)
        {
            part.enabled = shown > 0;
            foreach (var material in part.Materials) material.Set("_Alpha", shown);
        }
    }
}
