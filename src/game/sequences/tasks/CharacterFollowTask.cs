/*
 * Makes a character follow another one, or stop following, through its CharacterManager. Dispatch
 * completes the task whatever Apply finds, so a failed lookup is logged but does not block the
 * thread.
 */
namespace Clv;

/// <summary><c>Follow character other</c>: the character follows the other one. <c>Unfollow character</c>: it stops following.</summary>
public class CharacterFollowTask(bool follow) : BlockingTask
{
    public bool follow = follow;

    public override void Dispatch()
    {
        if (args.Count == (follow ? 2 : 1)) Apply();
        Complete();
    }

    void Apply()
    {
        var follower = BlockingManager.Find(args[0]);
        // Unfollow names no target, so the follower takes its place and the checks below work for
        // both modes.
        var target = follow ? BlockingManager.Find(args[1]) : follower;
        if (follower == null) ReportError("could not find follower: ");
        else if (target == null) ReportError("could not find target: ");
        else if (follower.Get<CharacterManager>() is not { } followerManager || target.Get<CharacterManager>() is not { } targetManager)
            ReportError("could not find CharacterManager component: ");
        else if (follow) followerManager.Follow(targetManager);
        else followerManager.ClearFollow();
    }
}
