/*
 * Runs an endless loop that waits a random gap, picks a vehicle and a direction, and plays the
 * matching clip with its sound. The field vehicle is shared with LateUpdate, which aims the shadow
 * at it and shakes it while it is active. Events for the basement and the hallway story switch the
 * whole node off and on.
 */
namespace Clv;

/// <summary>Sends one vehicle after another along the highway, with random gaps.</summary>
public class GasStationTraffic : VexelBehavior
{
    const string LeftToRightClip = "GasStationTrafficLeftToRight", RightToLeftClip = "GasStationTrafficRightToLeft";

    public GasStationVehicle[] vehicles = [];
    public GasStationVehicle vehicle;
    /// <summary>Longest gap between two vehicles, in seconds.</summary>
    public float vehicleSparsity = 10;
    public float vehicleSpeed = 1;
    /// <summary>Below 0, the vehicle drives from right to left.</summary>
    public float direction = 1;
    public bool shadowEnabled = true;

    public Node shadow;
    public SoundSource vehicleAudio;
    public PanSoundByScreenPosition panner;

    readonly Noise1 shake = Waves.CreateTriangle();
    PlayingSound vehicleSound;

    protected override void Create()
    {
        foreach (var v in vehicles) v.Prepare();
        // LateUpdate reads this field before the loop has picked a vehicle, so the array needs at
        // least one entry.
        vehicle = vehicles[0];
        myAnimation.Stop();
    }

    /// <summary>
    /// Each enabling starts the loop afresh, with no active vehicle and a new gap.
    /// </summary>
    protected override void OnEnabled() => StartCoroutine(DriveVehicles());

    protected override void Start()
    {
        EventManager.AddEventListener("enter-gas-station-basement", () => node.IsActive = false);
        EventManager.AddEventListener("start-hallway-story", () => node.IsActive = false);
        // This listener has to be called while the node is inactive, since it is what brings the
        // traffic back.
        EventManager.AddEventListener("exit-gas-station-basement", () => node.IsActive = true);
        EventManager.AddEventListener("end-hallway-story", () => node.IsActive = true);
        vehicleSound = AudioManager.RegisterSound(vehicleAudio, 0.3f);
        // With this tag, GasStationSounds fades the vehicles together with the surface ambience.
        vehicleSound.tags.Add("surface");
    }

    IEnumerator<Wait> DriveVehicles()
    {
        while (true)
        {
            foreach (var v in vehicles) v.active = false;
            yield return Wait.Seconds(SharedRandom.Range(0, vehicleSparsity));
            vehicle = SharedRandom.Pick(vehicles);
            vehicle.active = true;
            direction = SharedRandom.Range(-1f, 1f);
            // Only the sign counts: -0.2 and -0.9 give the same drive, and exactly 0 goes from
            // left to right.
            string clip = direction < 0 ? RightToLeftClip : LeftToRightClip;
            // Has to be above 0, because the wait below divides by it. At speed 0.5, a clip of 4
            // seconds takes 8, and the pitch is 0.5 too.
            float speed = vehicle.speed * vehicleSpeed;
            myAnimation.PlayFrom(clip, speed);
            vehicleAudio.pitch = speed;
            if (vehicleSound != null) vehicleSound.Volume = speed < 0.3f ? 0.6f : 0.3f;
            vehicleAudio.Play();
            yield return Wait.Seconds(myAnimation[clip].Length / speed);
        }
    }

    public void DuskLighting() => SetLighting(true, 1);
    public void NightLighting() => SetLighting(false, 0.5f);

    void SetLighting(bool withShadow, float albedo)
    {
        shadowEnabled = withShadow;
        // All vehicles are set, not just the current one, so that later picks have the right
        // lighting as well.
        foreach (var v in vehicles)
        {
            v.bodyRenderer.material.Set("_Albedo", albedo);
            v.wheelsRenderer.material.Set("_Albedo", albedo);
        }
    }

    protected override void Update() => vehicleAudio.pan = panner.calculatedPan;

    protected override void LateUpdate()
    {
        shadow.IsActive = shadowEnabled;
        if (shadowEnabled) shadow.LookAt(vehicle.wheels.Position + Axis.Up);
        if (vehicle.active) vehicle.Shake(shake.Linear(8 * Clock.Time) * vehicle.vibration);
    }
}
