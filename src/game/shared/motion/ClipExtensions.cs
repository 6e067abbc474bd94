namespace Clv;

/// <summary>Extensions for clips that are layered over others, or played from one end.</summary>
public static class ClipExtensions
{
    /// <summary>Returns the state of a clip, and adds the clip to the player first if necessary.</summary>
    public static ClipState GetOrAddClip(this ClipPlayer player, string clip) => player[clip] ?? player.AddClip(Resources.Find<Clip>(clip));

    /// <summary>Synchronises a pose with the clip that it is layered over: the same time, and a fraction of its weight.</summary>
    public static void Follow(this ClipState pose, ClipState leader, float weightFactor)
    {
        if (pose == null) return;
        pose.enabled = weightFactor != 0;
        if (!pose.enabled || leader == null) return;
        pose.speed = 0;
        pose.weight = leader.weight * weightFactor;
        pose.normalizedTime = leader.normalizedTime;
    }

    /// <summary>Plays a clip from its start, or backwards from its end if the speed is negative. Stops the other clips of its layer.</summary>
    public static ClipState PlayFrom(this ClipPlayer player, string clip, float speed)
    {
        var state = player.Play(clip);
        state.speed = speed;
        state.normalizedTime = speed < 0 ? 1 : 0;
        return state;
    }
}
