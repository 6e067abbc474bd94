namespace Clv;

public class AnimationScaleTweak
{
    public string animationName;
    public float speedFactor = 1;
    /// <summary>As a fraction of the clip.</summary>
    public float initialTimeOffset;
}

/// <summary>Changes the speed and the start time of clips on its node.</summary>
public class AnimationScale : VexelBehavior
{
    public AnimationScaleTweak[] tweaks = [];

    protected override void Start()
    {
        foreach (var tweak in tweaks)
        {
            var state = myAnimation.GetRequiredClip(tweak.animationName);
            state.Speed = tweak.speedFactor;
            state.NormalizedTime = tweak.initialTimeOffset;
        }
    }
}

static class ClipPlayerExt
{
    /// <summary>Returns the state of a clip, or throws if the <see cref="ClipPlayer"/> does not have the clip.</summary>
    public static ClipState GetRequiredClip(this ClipPlayer player, string name) => player[name] ?? throw new KeyNotFoundException($"{player} has no clip \"{name}\"");
}
