namespace Clv;

/// <summary>An answering machine: plays a beep, then the message.</summary>
public class PhoneRoomVoicemailSounds : VexelBehavior
{
    const int Messages = 23;
    /// <summary>Seconds between the start of the beep and the message.</summary>
    const float AfterTheBeep = 0.6f;
    const float FadeSpeed = 16;

    public string currentPlayingMessageClipName = "";

    protected override void Start()
    {
        for (int n = 1; n <= Messages; n++)
        {
            int message = n;
            EventManager.AddEventListener($"play-voicemail-{message:00}", () => PlayVoicemail(message));
        }
        EventManager.AddEventListener("end-of-messages", Silence);
    }

    void PlayVoicemail(int message)
    {
        Silence();
        currentPlayingMessageClipName = $"voicemail-{message:00}";
        AudioEventManager.main.Play("voicemail-beep-short", 1);
        StartCoroutine(TimeUtils.Delay(Speak, AfterTheBeep));
    }

    void Speak()
    {
        if (currentPlayingMessageClipName.Length > 0) AudioEventManager.main.Play(currentPlayingMessageClipName, 1);
    }

    void Silence()
    {
        if (currentPlayingMessageClipName.Length == 0) return;
        AudioEventManager.main.FadeOut(currentPlayingMessageClipName, FadeSpeed, true);
        currentPlayingMessageClipName = "";
    }
}
