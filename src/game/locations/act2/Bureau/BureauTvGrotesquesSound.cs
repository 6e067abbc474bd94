namespace Clv;

/// <summary>Sound of the television in the hall. It is silent until the television is switched on.</summary>
public class BureauTvGrotesquesSound : VexelBehavior
{
    public float fadeInTime = 0.1f, fadeOutTime = 10;

    protected override void Start()
    {
        EventManager.AddEventListener("tv-on", () => AudioManager.FadeInTag("tv", fadeInTime));
        EventManager.AddEventListener("tv-audio-off", () => AudioManager.FadeOutTag("tv", fadeOutTime));
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            foreach (var sound in node.GetAllInChildren<LocalSound>())
                if (sound.player != null) sound.player.Volume = 0;
        }));
    }
}
