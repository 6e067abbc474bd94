namespace Clv;

/// <summary>Sounds of the wheels at the joints of the road, first the front wheel, then the others. Triggered by a clip, and silent in the view of the roadside.</summary>
public class BreakdownBikeBumpSounds : VexelBehavior
{
    /// <summary>Seconds between the front wheel and the others.</summary>
    const float AxleDelay = 0.125f;

    public float baseFrontVolume = 0.35f, baseRearVolume = 0.25f, volumeRandomness = 0.05f, pitchRandomness = 0.05f;
    public Sound bumpOne, bumpTwo;
    public bool bumping;

    protected override void Start()
    {
        // A resumed ride has raised the event already.
        bumping = Breakdown.main.currentCamera == Breakdown.main.bikeCamera;
        EventManager.AddEventListener("camera-is-bike", () => bumping = true);
        EventManager.AddEventListener("camera-is-tree", () => bumping = false);
    }

    public void OnBump()
    {
        if (bumping) StartCoroutine(PlayBumps());
    }

    IEnumerator<Wait> PlayBumps()
    {
        Play(bumpOne, baseFrontVolume);
        yield return Wait.Seconds(AxleDelay);
        Play(bumpTwo, baseRearVolume);
    }

    void Play(Sound sound, float volume) =>
        AudioManager.PlayClip(sound, false, volume + SharedRandom.Range(-volumeRandomness, volumeRandomness)).Pitch = 1 + SharedRandom.Range(-pitchRandomness, pitchRandomness);
}
