/*
 * Events drive three loops through the scene: one event begins them all, one ends them all, and
 * those in between only set target volumes. Update lets the loops act on these targets each frame.
 * The scene also triggers the road sound events when the listener goes in or out, so the road
 * gives way to the shop.
 */
namespace Clv;

/// <summary>Background sounds of the bait shop: tanks, a radio, and birds.</summary>
public class OverworldBaitShopSounds : VexelBehavior
{
    public Sound tankSound, flashbackBirdSound, radioSound;
    readonly FadingLoop tank = new(4), bird = new(0.25f), radio = new(4);
    Coroutine birdDelay;

    /// <summary>
    /// Zero until the condition holds, so the radio loop is begun but has nothing to fade up to. It
    /// is read anew at each event that uses it, so an answer given during the scene counts from the
    /// next such event.
    /// </summary>
    static float RadioVolume => GameStateManager.CheckCondition("asked-bait-shop-cashier-about-basketball", false) ? 0.1f : 0;

    protected override void Start()
    {
        EventManager.AddEventListener("bait-shop-start", () =>
        {
            tank.Begin(tankSound);
            bird.Begin(flashbackBirdSound);
            radio.Begin(radioSound);
        });
        EventManager.AddEventListener("bait-shop-end", () =>
        {
            tank.End();
            bird.End();
            radio.End();
        });
        EventManager.AddEventListener("bait-shop-outside", () =>
        {
            EventManager.TriggerEvent("restore-road-sounds");
            tank.TargetVolume = radio.TargetVolume = 0;
        });
        EventManager.AddEventListener("bait-shop-inside", () =>
        {
            EventManager.TriggerEvent("fade-out-road-sounds");
            // A low hum for the room; approaching the tanks raises it to 0.25 and takes the radio
            // away.
            tank.TargetVolume = 0.1f;
            radio.TargetVolume = RadioVolume;
        });
        EventManager.AddEventListener("bait-shop-approach-tanks", () =>
        {
            tank.TargetVolume = 0.25f;
            radio.TargetVolume = 0;
            Subtitler.main.LocAndShowCaption("[live bait tanks hum]", "Captions.json|15");
        });
        EventManager.AddEventListener("bait-shop-flashback", () =>
        {
            tank.TargetVolume = radio.TargetVolume = 0;
            // The handle is kept so that the end of the flashback can cancel birds that have not
            // started yet.
            birdDelay = StartCoroutine(TimeUtils.Delay(() =>
            {
                bird.TargetVolume = 0.1f;
                Subtitler.main.LocAndShowCaption("[birds chirp in daylight]", "Captions.json|14");
            }, 3));
        });
        EventManager.AddEventListener("bait-shop-flashback-end", () =>
        {
            // Without this, a flashback that ends before the delay is over would still bring in
            // the birds and their caption afterwards. The tank is left at 0 here, until an event
            // such as "bait-shop-inside" raises it.
            birdDelay?.Stop();
            bird.TargetVolume = 0;
            radio.TargetVolume = RadioVolume;
        });
        EventManager.AddEventListener("bait-shop-radio-on", () =>
        {
            // Sets the volume directly, whatever the condition says; later events go back to
            // RadioVolume.
            radio.TargetVolume = 0.1f;
            Subtitler.main.LocAndShowCaption("[basketball game plays on radio]", "Captions.json|16");
        });
    }

    protected override void Update()
    {
        tank.UpdateVolume();
        bird.UpdateVolume();
        radio.UpdateVolume();
    }
}
