namespace Clv;

/// <summary>Fades between the sounds of the deck (engine, water) and those of the cabin.</summary>
public class TugboatEnvironmentSounds : VexelBehavior
{
    /// <summary>Volume per second, and seconds from an event until the sounds start to change.</summary>
    const float FadeSpeed = 0.2f, DoorDelay = 2;
    static readonly string[] outsideSounds = ["engine", "water-ambience"], insideSounds = ["tugboat-interior", "tugboat-interior-water"];

    public static TugboatEnvironmentSounds main;

    /// <summary>Factor on the volume of the mammoth's sounds: 1 on deck, 0 in the cabin.</summary>
    public float outsideVolumeFactor = 1;
    public float outsideTargetVolume;

    protected override void Create() => main = this;

    protected override void Start()
    {
        EventManager.AddEventListener("tugboat-enter", OnGoInside);
        EventManager.AddEventListener("tugboat-exit", OnGoOutside);
    }

    protected override void Update() => outsideVolumeFactor = Motion.MoveTowards(outsideVolumeFactor, outsideTargetVolume, FadeSpeed * Clock.Delta);

    public void OnGoInside() => StartCoroutine(CrossFade(outsideSounds, insideSounds, 0));
    public void OnGoOutside() => StartCoroutine(CrossFade(insideSounds, outsideSounds, 1));

    IEnumerator<Wait> CrossFade(string[] outgoingSounds, string[] incomingSounds, float targetVolume)
    {
        yield return new PausableWaitForSeconds(DoorDelay);
        AudioEventManager.main.FadeOut(outgoingSounds, FadeSpeed, true);
        AudioEventManager.main.FadeIn(incomingSounds, FadeSpeed);
        outsideTargetVolume = targetVolume;
    }

    public void SnapInside() => outsideVolumeFactor = outsideTargetVolume = 0;
    public void SnapOutside() => outsideVolumeFactor = outsideTargetVolume = 1;
}
