/*
 * Fades the song in and schedules its caption when the last awaited passenger sits down, and fades
 * it out through the shuttle's dismount listener. The handlers are static and share only the song
 * name.
 */
namespace Clv;

/// <summary>Plays music on the radio while passengers are on board.</summary>
public class DistilleryShuttleRadio : VexelBehavior
{
    const string Song = "old-love-song";

    protected override void Start()
    {
        EventManager.AddEventListener("shuttle-passengers-mounted", OnMounted);
        DistilleryShuttle.AddDismountListener(FadeOut);
    }

    static void OnMounted()
    {
        AudioEventManager.main.FadeIn(Song, 4);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[eerie jazz plays on radio]", "Captions.json|65");
    }

    static void FadeOut() => AudioEventManager.main.FadeOut(Song, 4);
}
