namespace Clv;

public class AnimationScaleTweak
{
    public string animationName;
    public float speedFactor = 1;
    /// <summary>As a share of the clip.</summary>
    public float initialTimeOffset;
}

/// <summary>Gives clips of its node another speed and another beginning.</summary>
public class AnimationScale : VexelBehavior
{
    public AnimationScaleTweak[] tweaks = [];

    protected override void Start()
    {
        foreach (var tweak in tweaks)
        {
            var state = myAnimation.GetRequiredClip(tweak.animationName);
            state.speed = tweak.speedFactor;
            state.normalizedTime = tweak.initialTimeOffset;
        }
    }
}

static class ClipPlayerExt
{
    /// <summary>A clip that must be there.</summary>
    public static ClipState GetRequiredClip(this ClipPlayer player, string name) => player[name] ?? throw new KeyNotFoundException($"{player} has no clip \"{name}\"");
}
