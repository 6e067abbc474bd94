namespace Clv;

public static class ClipExtensions
{
    /// <summary>Returns the state of a clip, and adds the clip to the <see cref="ClipPlayer"/> first if necessary.</summary>
    public static ClipState GetOrAddClip(this ClipPlayer player, string clip) => player[clip] ?? player.AddClip(Resources.Find<Clip>(clip));

    /// <summary>Synchronises a pose with the clip that it is layered over: the same time, and a fraction of its weight.</summary>
    public static void Follow(this ClipState pose, ClipState leader, float weightFactor)
    {
        if (pose == null) return;
        pose.Enabled = weightFactor != 0;
        if (!pose.Enabled || leader == null) return;
        pose.Speed = 0;
        pose.Weight = leader.Weight * weightFactor;
        pose.NormalizedTime = leader.NormalizedTime;
    }

    /// <summary>Plays a clip from its start, or backwards from its end if the speed is negative. Stops the other clips of its layer.</summary>
    public static ClipState PlayFrom(this ClipPlayer player, string clip, float speed)
    {
        var state = player.Play(clip);
        state.Speed = speed;
        state.NormalizedTime = speed < 0 ? 1 : 0;
        return state;
    }
}
