/*
 * Poses the musician in two stages. Update scrubs a guitar clip to the playback position of the
 * music, reads three of its nodes as slide, pluck and bob, and smooths them; the slide then picks
 * the time in the playing clip. LateUpdate adds bob and pluck as rotations on top of the animated
 * pose. The song-started event from TikiMusic chooses the guitar clip, and the idle clip fades in
 * whenever the music is silent.
 */
namespace Clv;

/// <summary>Animates the musician's hands and head to the current song, from a clip on an invisible guitar. Between the songs she looks around.</summary>
public class TikiMusician : VexelBehavior
{
    /// <summary>Smoothing time of the left hand in seconds, while she plays and while she rests. For the other movements it is a tenth.</summary>
    const float PlayingSmoothTime = 0.01f, RestingSmoothTime = 1;

    public Node torso, chest, neck, head, leftArm, rightArm, leftElbow, rightElbow, rightWrist;
    /// <summary>In degrees.</summary>
    public float bobAmplitude, pluckFactor;
    public float leftArmBobFactor, rightArmBobFactor, leftElbowBobFactor, rightElbowBobFactor;
    public ClipPlayer slideGuitar;
    public float slidePosition, pluckPosition, bobPosition, idleWeight;

    CharacterPointOfInterest poi;
    ClipState playState, idleState, slideState;
    Node slideGuitarBar, slideGuitarBob, slideGuitarPluck;
    /// <summary>
    /// Carried from frame to frame by the smoothing functions; each value needs its own velocity.
    /// </summary>
    float slideVelocity, pluckVelocity, bobVelocity, idleWeightVelocity;

    protected override void Create()
    {
        poi = Get<CharacterPointOfInterest>();
        // The playing clip has speed 0 because Update sets its time directly. The idle clip lies
        // on a higher layer, so its weight decides how much of the playing pose remains visible.
        playState = myAnimation.GetRequiredClip("TikiMusicianPlay");
        idleState = myAnimation.GetRequiredClip("TikiMusicianIdle");
        (playState.Enabled, playState.Speed, playState.Weight, playState.Layer) = (true, 0, 1, 0);
        (idleState.Enabled, idleState.Weight, idleState.Layer) = (true, 0, 1);
        slideGuitarBar = slideGuitar.node.Find("Bar");
        slideGuitarBob = slideGuitar.node.Find("Bob");
        slideGuitarPluck = slideGuitar.node.Find("Pluck");
    }

    protected override void Start()
    {
        EventManager.AddEventListener("song-started", OnSongStarted);
        EventManager.AddEventListener("song-ended", OnSongEnded);
    }

    void OnSongStarted()
    {
        slideGuitar.Stop();
        slideGuitar.Rewind();
        // The index counts from 0, so the first song plays "TikiSong1". TikiMusic must have
        // assigned the source's clip before it triggers the event. The speed is 0 here too, since
        // Update sets the time.
        slideState = slideGuitar.Play("TikiSong" + (TikiMusic.main.songIndex + 1));
        if (slideState != null) slideState.Speed = 0;
    }

    void OnSongEnded() { }

    protected override void Update()
    {
        bool isPlaying = TikiMusic.main.source.IsPlaying;
        // Resting targets: the middle of the playing clip, with no pluck or bob. They also apply
        // when music plays but no guitar clip was found.
        float slide = 0.5f, pluck = 0, bob = 0, smoothTime = RestingSmoothTime;
        if (isPlaying && slideState != null)
        {
            slideState.NormalizedTime = TikiMusic.main.normalizedTime;
            // Applies the new time to the guitar's nodes at once; without it, the positions read
            // next would belong to an earlier time.
            slideGuitar.Sample();
            (slide, pluck, bob) = (MathF.Abs(slideGuitarBar.LocalPosition.X), MathF.Abs(slideGuitarPluck.LocalPosition.Z), MathF.Abs(slideGuitarBob.LocalPosition.X));
            smoothTime = PlayingSmoothTime;
        }
        poi.disabled = isPlaying && slideState != null;
        slidePosition = Ease(slidePosition, slide, ref slideVelocity, smoothTime);
        // Pluck and bob are quick movements, so they get a tenth of the time: 0.001 s while
        // playing and 0.1 s at rest.
        pluckPosition = Ease(pluckPosition, pluck, ref pluckVelocity, smoothTime / 10);
        bobPosition = Ease(bobPosition, bob, ref bobVelocity, smoothTime / 10);
        idleWeight = Maths.AccelerateTowards(idleWeight, isPlaying ? 0 : 1, ref idleWeightVelocity, 2);
        playState.NormalizedTime = slidePosition;
        idleState.Weight = idleWeight;

        static float Ease(float from, float to, ref float velocity, float smoothTime) => Maths.DampedSpring(from, to, ref velocity, smoothTime);
    }

    // Adds to the pose. The rotations do not accumulate, because both clips write all of these joints in every frame.
    protected override void LateUpdate()
    {
        // Centres the bob: position 0.75 gives half the amplitude, and 0 gives the full negative
        // amplitude. The idle factor is therefore needed at rest, where the position settles at 0
        // and would otherwise leave her bent.
        float bob = bobAmplitude * (2 * bobPosition - 1) * (1 - idleWeight), pluck = pluckPosition * pluckFactor;
        torso.RotateInWorld(Axis.Right, 0.25f * bob);
        neck.RotateInWorld(Axis.Right, 0.75f * bob);
        leftArm.RotateInWorld(Axis.Right, -bob * leftArmBobFactor);
        rightArm.RotateInWorld(Axis.Right, -bob * rightArmBobFactor);
        leftElbow.RotateInWorld(Axis.Right, -bob * leftElbowBobFactor);
        rightElbow.RotateInWorld(Axis.Right, -bob * rightElbowBobFactor);
        rightWrist.RotateInWorld(Axis.Right, pluck);
        rightWrist.RotateInWorld(Axis.Up, -pluck);
    }
}
