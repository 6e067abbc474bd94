/*
 * Passes one script line to AudioEventManager and holds the thread while the sound or fade lasts.
 * Dispatch picks the method by the first argument and sets timeout, either from the clip length or
 * through ReadFadeSpeed. It does not complete the task itself: Update counts timeout down in later
 * frames and completes at 0. Lines that set no duration leave timeout at 0, so there is nothing to
 * wait for.
 */
namespace Clv;

/// <summary><c>Audio method ...</c>: plays or fades sounds, and waits for the length of the clip or fade. Other methods set volume, pitch or pan.</summary>
public class AudioTask : BlockingTask
{
    /// <summary>Remaining waiting time in seconds.</summary>
    public float timeout;

    public override void Dispatch()
    {
        var sounds = AudioEventManager.main;
        switch (args.FirstOrDefault())
        {
            case null: ReportError("AudioEventManager method is needed: "); break;
            case "Play" when CheckArguments(2, "Play"):
                sounds.Play(args[1], ReadVolume());
                timeout = sounds.GetOriginalClipDuration(args[1]);
                break;
            case "PlayRandom" when CheckArguments(2, "Play"):
                // PlayRandom returns the clip that it chose, so the wait is as long as that clip.
                timeout = sounds.GetOriginalClipDuration(sounds.PlayRandom([.. args[1].Split(',')], ReadVolume()));
                break;
            case "FadeIn" when CheckArguments(3): sounds.FadeIn(args[1], ReadFadeSpeed(2)); break;
            case "FadeOut" when CheckArguments(3): sounds.FadeOut(args[1], ReadFadeSpeed(2), args is [_, _, _, "Destroy"]); break;
            case "FadeTo" when CheckArguments(4): sounds.FadeTo(args[1], ReadNumber(2), ReadFadeSpeed(3), args is [_, _, _, _, "OnlyIfExists"]); break;
            case "FadeOutAll" when CheckArguments(2):
                bool destroy = args[^1] == "Destroy";
                // Taken off first, so that the slice below does not pass "Destroy" on with the
                // other arguments.
                if (destroy) args.RemoveAt(args.Count - 1);
                sounds.FadeOutAll(ReadFadeSpeed(1), args[1..], destroy);
                break;
            case "FadeInAll" when CheckArguments(2): sounds.FadeInAll(ReadFadeSpeed(1), args[1..]); break;
            case "FadeAllTo" when CheckArguments(3): sounds.FadeAllTo(ReadNumber(1), ReadFadeSpeed(2), args[2..]); break;
            case "SetGlobalPitch" when CheckArguments(2): sounds.SetGlobalPitch(ReadNumber(1)); break;
            case "SetVolume" when CheckArguments(3): SetVolume(sounds.GetClip(args[1]), ReadNumber(2)); break;
            case "SetPitch" when CheckArguments(3): sounds.SetPitch(args[1], ReadNumber(2)); break;
            case "SetPan" when CheckArguments(3): sounds.SetPan(args[1], ReadNumber(2)); break;
            // A guard that fails has already logged its error, and the switch then tries the later
            // cases. Without this one, "Play" without a sound would also be logged as an unbound
            // method.
            case "Play" or "PlayRandom" or "FadeIn" or "FadeOut" or "FadeTo" or "FadeOutAll" or "FadeInAll" or "FadeAllTo"
                or "SetGlobalPitch" or "SetVolume" or "SetPitch" or "SetPan":
                break;
            default: ReportError("unbound method AudioEventManager: "); break;
        }
    }

    static void SetVolume(PlayingAudioEventClip clip, float volume)
    {
        if (clip != null) clip.volume = clip.targetVolume = volume;
    }

    bool CheckArguments(int count, string name = null)
    {
        if (args.Count >= count) return true;
        ReportError($"bad args for AudioEventManager.{name ?? args[0]}: ");
        return false;
    }

    float ReadNumber(int argument) => Maths.ToFloat(args[argument]);
    /// <summary>
    /// The volume is read only if there are exactly three arguments: "Play Door 0.5" gives 0.5,
    /// "Play Door" gives 1.
    /// </summary>
    float ReadVolume() => args.Count == 3 ? ReadNumber(2) : 1;

    /// <summary>Reads the duration of a fade, makes the task wait for it, and returns it as a change of volume per second.</summary>
    float ReadFadeSpeed(int argument)
    {
        // A duration of 4 makes the task wait 4 seconds and returns 0.25.
        timeout = ReadNumber(argument);
        if (timeout == 0) ReportError("Duration '0' is illegal for audio events: ");
        return 1 / timeout;
    }

    public override void Update()
    {
        timeout = TimeUtils.CountDown(timeout);
        if (timeout == 0) Complete();
    }
}
