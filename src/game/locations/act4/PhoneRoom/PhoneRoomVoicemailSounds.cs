/*
 * Plays numbered voicemail messages when the matching event fires. PlayVoicemail stops the
 * previous message, stores the new clip name, and starts the beep and a delayed PlayMessage. The
 * stored name links these steps: it is empty after a stop, and stays set after a clip has run out.
 */
namespace Clv;

/// <summary>An answering machine: plays a beep, then the message.</summary>
public class PhoneRoomVoicemailSounds : VexelBehavior
{
    const int MessageCount = 23;
    /// <summary>Seconds between the start of the beep and the message.</summary>
    const float MessageDelay = 0.6f;
    const float FadeSpeed = 16;

    public string currentPlayingMessageClipName = "";

    protected override void Start()
    {
        for (int n = 1; n <= MessageCount; n++)
        {
            // The lambda captures the variable, not its value: with n itself, all listeners would
            // see 24 after the loop.
            int message = n;
            EventManager.AddEventListener($"play-voicemail-{message:00}", () => PlayVoicemail(message));
        }
        EventManager.AddEventListener("end-of-messages", StopMessage);
    }

    void PlayVoicemail(int message)
    {
        StopMessage();
        currentPlayingMessageClipName = $"voicemail-{message:00}";
        AudioEventManager.main.Play("voicemail-beep-short", 1);
        StartCoroutine(TimeUtils.Delay(PlayMessage, MessageDelay));
    }

    void PlayMessage()
    {
        // Empty if "end-of-messages" came during the delay; then the message is not played.
        if (currentPlayingMessageClipName.Length > 0) AudioEventManager.main.Play(currentPlayingMessageClipName, 1);
    }

    void StopMessage()
    {
        if (currentPlayingMessageClipName.Length == 0) return;
        AudioEventManager.main.FadeOut(currentPlayingMessageClipName, FadeSpeed, true);
        currentPlayingMessageClipName = "";
    }
}
