/*
 * Two events start the two sequences here, and tuningSound links them: Tune begins that sound, and
 * EndAct fades it out. EndAct lays out the whole ending as delays counted from its event, with the
 * transition sound covering the change to the lasting background sound. Its last step sets the
 * game variable, saves, and only then loads the end screen.
 */
namespace Clv;

/// <summary>Sounds for tuning the television, and for the change from the barn to a cave. Ends the act 45 seconds after the event "vorozed-farm-enter-clv".</summary>
public class VorozedFarmEndingSounds : VexelBehavior
{
    const float BaseVolume = 0.5f;

    public Sound tvZoomBeginSound, tvZoomBackgroundWhileTuningSound, tvChangeBackdropSound, tvBackgroundAfterTuningSound;
    PlayingSound tuningSound;

    protected override void Start()
    {
        EventManager.AddEventListener("vorozed-farm-tunetv", Tune);
        EventManager.AddEventListener("vorozed-farm-enter-clv", EndAct);
    }

    void Tune()
    {
        tuningSound = AudioManager.PlayClip(tvZoomBackgroundWhileTuningSound, true, BaseVolume);
        // Keeps the sound silent while it already plays, because its fade only begins 8 seconds
        // later.
        tuningSound.Volume = 0;
        Subtitler.main.LocAndShowCaption("[tv tuning]", "Captions.json|1");
        RunAfter(8, () =>
        {
            AudioManager.PlayClip(tvZoomBeginSound, false, BaseVolume);
            StartCoroutine(tuningSound.FadeIn(6));
        });
    }

    void EndAct()
    {
        var transitionSound = AudioManager.PlayClip(tvChangeBackdropSound, false, BaseVolume);
        transitionSound.Volume = 0;
        StartCoroutine(transitionSound.FadeIn(4));
        RunAfter(5, () =>
        {
            StartCoroutine(AudioManager.PlayClip(tvBackgroundAfterTuningSound, true, BaseVolume).FadeIn(4));
            Subtitler.main.LocAndShowCaption("[ominous electronic drone]", "Captions.json|2");
            // The field is null if the act ends without the tuning event having come first.
            if (tuningSound != null) StartCoroutine(tuningSound.FadeOut(13));
        });
        // The transition sound goes 10 seconds after the background sound has begun to fade in, so
        // the two overlap.
        RunAfter(15, () => StartCoroutine(transitionSound.FadeOut(4)));
        RunAfter(30, () => Subtitler.main.LocAndShowCaption("[ominous drone intensifies]", "Captions.json|8"));
        RunAfter(45, () =>
        {
            GameStateManager.SetGameVar("act-one-finished", true);
            GameStateManager.Save();
            SceneChangeManager.LoadEndScreen();
        });
    }

    /// <summary>
    /// Each call starts its own coroutine, so delays run side by side and do not add up.
    /// </summary>
    void RunAfter(float seconds, Action action) => StartCoroutine(TimeUtils.Delay(action, seconds));
}
