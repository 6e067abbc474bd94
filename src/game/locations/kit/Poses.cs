namespace Clv;

public static class Poses
{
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

    /// <summary>Plays a clip from one of its ends; a negative speed runs it backwards from its last frame.</summary>
    public static void PlayFrom(this ClipPlayer player, string clip, float speed)
    {
        if (player[clip] is not { } state) return;
        state.speed = speed;
        state.normalizedTime = speed < 0 ? 1 : 0;
        player.Play(clip, false);
    }

    /// <summary>Switches a clip on in its layer, from one of its ends, and leaves what plays there alone.</summary>
    public static void Run(this ClipState state, float speed)
    {
        if (state == null) return;
        state.speed = speed;
        state.normalizedTime = speed < 0 ? 1 : 0;
        state.weight = 1;
        state.enabled = true;
    }
}
