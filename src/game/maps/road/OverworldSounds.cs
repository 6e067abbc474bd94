/*
 * Mixes four sounds from the kind of road and the truck's speed. Events only change the target
 * volumes of the roads, through SetRoad, and Update moves the real volumes towards them, so that a
 * change of road becomes a crossfade. The engine's targets are calculated anew from the speed in
 * each Update. Start has to create the players before Update uses them.
 */
namespace Clv;

/// <summary>Background sounds of two kinds of road, and the engine. All of them play all the time, with volumes that follow the truck.</summary>
public class OverworldSounds : VexelBehavior
{
    public static OverworldSounds main;
    public float truckVolume = 1;
    public Sound busyHighwaySound, countryRoadSound, engineDrivingSound, engineIdleSound;
    /// <summary>Reduces the volume of the driving engine while the radio plays.</summary>
    public float engineVolumeAdjustment = 1;
    public PlayingSound busyHighwayPlayer, countryRoadPlayer, engineDrivingPlayer, engineIdlePlayer;
    public float busyHighwayPlayerTargetVolume = 1, countryRoadPlayerTargetVolume;
    public float engineTargetVolume, engineIdleTargetVolume, engineTargetPitch;
    /// <summary>
    /// Starts as BusyHighway, the first value of the enum, which agrees with the initial target
    /// volumes above.
    /// </summary>
    public OverworldBackgroundSound currentActiveRoadSound;
    /// <summary>0 while a location beside the road replaces the sounds of the road.</summary>
    public float baseTargetVolume = 1;

    protected override void Create() => main = this;

    protected override void Start()
    {
        engineVolumeAdjustment = 1;
        busyHighwayPlayer = AudioManager.PlayClip(busyHighwaySound, true, 0);
        countryRoadPlayer = AudioManager.PlayClip(countryRoadSound, true, 0);
        engineDrivingPlayer = AudioManager.PlayClip(engineDrivingSound, true, 1);
        engineIdlePlayer = AudioManager.PlayClip(engineIdleSound, true, 1);
        // The engine begins silent, and Update brings it up from there.
        engineDrivingPlayer.Volume = engineDrivingPlayer.Pitch = engineIdlePlayer.Volume = 0;
        EventManager.AddEventListener("overworld-busy-highway", () => SetRoad(OverworldBackgroundSound.BusyHighway));
        EventManager.AddEventListener("overworld-country-road", () => SetRoad(OverworldBackgroundSound.CountryRoad));
        EventManager.AddEventListener("fade-out-road-sounds", () => SetRoadVolume(0));
        EventManager.AddEventListener("restore-road-sounds", () => SetRoadVolume(1));
    }

    /// <summary>
    /// The stored road targets contain the old baseTargetVolume, so SetRoad has to run again for
    /// the current road. The engine's targets take up the new value in the next Update.
    /// </summary>
    void SetRoadVolume(float volume)
    {
        baseTargetVolume = volume;
        SetRoad(currentActiveRoadSound);
    }

    /// <summary>
    /// Road sections repeat their event while the truck is in them. Since the target is
    /// baseTargetVolume and not 1, such an event cannot bring back a road that has been faded out.
    /// </summary>
    void SetRoad(OverworldBackgroundSound road)
    {
        currentActiveRoadSound = road;
        busyHighwayPlayerTargetVolume = road == OverworldBackgroundSound.BusyHighway ? baseTargetVolume : 0;
        countryRoadPlayerTargetVolume = road == OverworldBackgroundSound.CountryRoad ? baseTargetVolume : 0;
    }

    protected override void Update()
    {
        float dt = Clock.Delta;
        busyHighwayPlayer.Volume = Lerp.Linear(busyHighwayPlayer.Volume, busyHighwayPlayerTargetVolume, dt);
        countryRoadPlayer.Volume = Lerp.Linear(countryRoadPlayer.Volume, countryRoadPlayerTargetVolume, dt);
        float speed = NavMeshUtils.GetVelocity(OverworldTruck.main.agent).Length();
        engineTargetPitch = speed;
        engineTargetVolume = speed * 0.07f * baseTargetVolume;
        // The idle sound gives way to the driving one. With baseTargetVolume 1 it aims at 0.12 at
        // rest; at speed 0.5 the driving target is 0.035, which leaves 0.12 - 0.07 = 0.05.
        engineIdleTargetVolume = baseTargetVolume * (0.12f - 2 * engineTargetVolume);
        engineDrivingPlayer.Pitch = Lerp.Linear(engineDrivingPlayer.Pitch, engineTargetPitch, 2 * dt);
        engineDrivingPlayer.Volume = truckVolume * engineVolumeAdjustment * Lerp.Linear(engineDrivingPlayer.Volume, engineTargetVolume, 2 * dt);
        engineIdlePlayer.Volume = Lerp.Linear(engineIdlePlayer.Volume, engineIdleTargetVolume, dt);
    }
}
