namespace Clv;

/// <summary>Mixes the sounds of the river with those of the shop, and plays the bell at its door and the docking sailboat.</summary>
public class FloatingGasStationSound : VexelBehavior
{
    const string BellSound = "store-bell";
    /// <summary>Seconds from "sailboat-arrive-sound" until the hull is heard at the dock.</summary>
    const float SailboatDockDelay = 24;

    public static FloatingGasStationSound main;

    public string[] outsideSounds = ["tugboat-idling", "close-water", "distant-waves"];
    public string[] insideSounds = ["gas-station-interior", "gas-station-music"];

    protected override void Create() => main = this;

    protected override void Start()
    {
        AudioEventManager.main.Play(outsideSounds, 1);
        AudioEventManager.main.Play(insideSounds, 0.15f);
        EventManager.AddEventListener("sailboat-arrive-sound", () => StartCoroutine(PlaySailboatArrival()));
    }

    static IEnumerator<Wait> PlaySailboatArrival()
    {
        yield return new PausableWaitForSeconds(SailboatDockDelay);
        AudioEventManager.main.Play("sailboat-arrive", 1);
    }

    public void PlayBell() => AudioEventManager.main.Play(BellSound, 1);

    public void GoInside() => CrossFade(outsideSounds, 0.5f, insideSounds);
    public void GoOutside() => CrossFade(insideSounds, 0.2f, outsideSounds);

    void CrossFade(string[] outgoingSounds, float remainingVolume, string[] incomingSounds)
    {
        AudioEventManager.main.FadeTo(outgoingSounds, remainingVolume, 0.5f);
        AudioEventManager.main.FadeTo(incomingSounds, 1, 2);
        PlayBell();
    }
}
