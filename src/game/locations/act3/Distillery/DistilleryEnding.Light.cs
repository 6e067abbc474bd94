/*
 * Light, field of view and sound of the ending are computed in each frame from two progress
 * values, endingTime and fadeOutTime. PrepareLight runs at the start of the scene and darkens the
 * altar; StartEnding later stores the main light's intensity and calls LoadSounds, and only then
 * does Update go beyond the drinking animation. endingTime moves the light from the surroundings
 * to the altar, and fadeOutTime, which waits for doFadeOut, then takes the altar's light away.
 */
namespace Clv;

// Light and sound of the ending: everything fades but one glass.
public partial class DistilleryEnding
{
    const string HaloProperty = "_DistilleryHalo";
    /// <summary>Duration of the final fade-out in seconds, in which the light of the altar disappears, too.</summary>
    const float FadeOutDuration = 75;
    /// <summary>Value of <see cref="endingTime"/> at which the surroundings are so dark that they can be removed unnoticed.</summary>
    const float SceneSwitchProgress = 0.75f;

    public Light altarLight, altarLightAmbient;
    public float haloFactor = 1;
    /// <summary>Objects that disappear at <see cref="SceneSwitchProgress"/>, and <see cref="ending"/>, which appears instead.</summary>
    public Node wall, cave, pew, distillation, miscStructures, ending;
    public Node endingGlow;
    public float glowSpeed, lightSpeed = 1;

    /// <summary>Fraction of all lights that remains during the final fade-out.</summary>
    public float RemainingLight => Lerp.EaseInOut(1, 0, fadeOutTime, 0, 0.75f);

    public float endingTime, endingTimeVelocity, fadeOutTime;
    public bool sceneSwitched, doFadeOut;
    float mainLightIntensity, altarLightIntensity, altarLightAmbientIntensity, baseInsideVolume, basePeripheryVolume;
    readonly Noise1 lightNoise = new(64);
    PlayingAudioEventClip endingSound, insideSound, peripherySound;
    Renderer glowRenderer;

    void PrepareLight()
    {
        Material.Global.Set(HaloProperty, 0);
        (altarLightIntensity, altarLightAmbientIntensity) = (altarLight.intensity, altarLightAmbient.intensity);
        // The intensities have to be stored before this line, because ShowLight uses them as the
        // full values to which the lights rise.
        altarLight.intensity = altarLightAmbient.intensity = 0;
        glowRenderer.material.Set("_Albedo", 0);
        glowRenderer.enabled = false;
    }

    /// <summary>
    /// The halo is a global material property, so it would keep its last value after this object is
    /// gone.
    /// </summary>
    protected override void OnDestroyed() => Material.Global.Set(HaloProperty, 0);

    /// <summary>
    /// Called when the ending starts, so the fades begin at the volumes read at that moment.
    /// </summary>
    void LoadSounds()
    {
        var sounds = AudioEventManager.main;
        (insideSound, peripherySound, endingSound) = (sounds.GetClip("inside"), sounds.GetClip("periphery"), sounds.GetClip("drink-music"));
        (baseInsideVolume, basePeripheryVolume) = (insideSound.volume, peripherySound.volume);
    }

    protected override void Update()
    {
        UpdateShot();
        if (!endingHasStarted) return;
        if (doFadeOut) fadeOutTime = Motion.MoveTowards(fadeOutTime, 1, Clock.Delta / FadeOutDuration);
        DistilleryCameraRig.main.vidizazovActor.hintOverride = altarCameraHint;
        endingTime = Maths.AccelerateTowards(endingTime, 1, ref endingTimeVelocity, 0.25f, 0.025f);
        // Goes from 4 down to 2, for example 4 - 2 * 0.5 = 3 halfway. The next line widens the
        // view to 4 again from a fadeOutTime of 0.2, which is 15 of the 75 seconds.
        float closeUpFov = 4 - 2 * Math.Clamp(endingTime, 0, 1);
        endingControl.fieldOfView = Lerp.EaseInOut(closeUpFov, 4, fadeOutTime, 0.2f, 0.8f);
        ShowLight();
        // endingTime stays above the threshold, so without the flag the caption would be shown
        // again in each frame.
        if (endingTime >= SceneSwitchProgress && !sceneSwitched) SwitchScene();
        FadeSounds();
        FadeTab();
    }

    void ShowLight()
    {
        DistilleryStaging.main.mainLight.intensity = Lerp.EaseOut(mainLightIntensity, 0, endingTime, 0, 0.75f);
        Material.Global.Set(HaloProperty, haloFactor * Math.Clamp(endingTime, 0, 1));
        // The clamped noise maps 0 to 0.5 and 1 to 1, so the flicker takes away at most half of
        // the altar light.
        float flicker = 0.5f + 0.5f * Math.Clamp(lightNoise.Cubic(Clock.Time * lightSpeed), 0, 1);
        altarLight.intensity = Lerp.EaseOut(0, altarLightIntensity, endingTime, 0, 0.75f) * flicker * RemainingLight;
        altarLightAmbient.intensity = Lerp.EaseIn(0, altarLightAmbientIntensity, endingTime, 0.75f, 0.25f) * RemainingLight;
        glowRenderer.material.Set("_Albedo", Lerp.EaseInOut(0, 1, endingTime, 0.5f, 0.5f) * Lerp.EaseInOut(1, 0, fadeOutTime, 0.5f, 0.5f));
        glowRenderer.material.textureOffset = new Vector2(Clock.Cycle(glowSpeed, 1), 0);
    }

    void SwitchScene()
    {
        sceneSwitched = true;
        SetActive(false, pew, cave, wall, distillation, miscStructures);
        SetActive(true, ending);
        Subtitler.main.LocAndShowCaption("[eerie hum]", "Captions.json|68");
    }

    void FadeSounds()
    {
        // The sum keeps the music at full volume during the fade-out: 1 + 0.4 is clamped to 1.
        endingSound?.SetVolume(Math.Clamp(fadeOutTime + endingTime, 0, 1));
        if (insideSound == null) return;
        insideSound.SetVolume((1 - endingTime) * baseInsideVolume);
        peripherySound.SetVolume((1 - endingTime) * basePeripheryVolume);
        // At 1 both volumes have reached 0, so the clips can be removed unheard. Clearing the
        // fields then ends this method early in later frames.
        if (endingTime < 1) return;
        AudioEventManager.main.RemoveClip("inside");
        AudioEventManager.main.RemoveClip("periphery");
        insideSound = peripherySound = null;
    }
}
