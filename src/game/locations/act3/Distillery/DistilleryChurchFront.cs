namespace Clv;

/// <summary>The front of the church, which would hide the interior. It fades out while the player character is inside or underground, or the pew is not at the top.</summary>
public class DistilleryChurchFront : VexelBehavior
{
    const float FadeDuration = 1.2f;

    public float opacity = 1;
    Renderer[] renderers;

    protected override void Create() => renderers = [.. node.GetAllInChildren<Renderer>()];

    protected override void Update()
    {
        var staging = DistilleryStaging.main;
        bool isHidden = staging.havePlayerInChurch || staging.playerUnderground || !DistilleryPew.main.atTop;
        if (opacity == (isHidden ? 0 : 1)) return;
        opacity = Motion.MoveTowards(opacity, isHidden ? 0 : 1, Clock.Delta / FadeDuration);
        foreach (var renderer in renderers)
        {
            renderer.enabled = opacity > 0;
            foreach (var material in renderer.Materials) material.Set("_Alpha", opacity);
        }
    }
}
