namespace Clv;

/// <summary>Clips that are laid over others, or played from one end.</summary>
public static class Poses
{
    /// <summary>A clip that somebody can play from now on, if he could not before.</summary>
    public static ClipState GetOrAddClip(this ClipPlayer player, string clip) => player[clip] ?? player.AddClip(Resources.Find<Clip>(clip));

    /// <summary>Lays a pose over another clip: the same moment of it, and its share of the weight.</summary>
    public static void Follow(this ClipState pose, ClipState leader, float share)
    {
        if (pose == null) return;
        pose.enabled = share != 0;
        if (!pose.enabled || leader == null) return;
        pose.speed = 0;
        pose.weight = leader.weight * share;
        pose.normalizedTime = leader.normalizedTime;
    }

    /// <summary>Plays a clip from one of its ends, and nothing else in its layer; a negative speed runs it backwards from its last frame.</summary>
    public static ClipState PlayFrom(this ClipPlayer player, string clip, float speed)
    {
        var state = player.Play(clip);
        state.speed = speed;
        state.normalizedTime = speed < 0 ? 1 : 0;
        return state;
    }
}
