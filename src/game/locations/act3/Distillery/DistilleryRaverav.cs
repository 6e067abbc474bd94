/*
 * Plays the degaussing gesture and derives the pulse's light and sound from the skeletons' state.
 * The event "raverav-degauss" starts the clip, the clip calls OnPressDegaussButton, and Update
 * blends the gesture and fades the light. Update also swaps following for turning on the spot,
 * with turnToVidizazov ensuring that each swap happens once.
 */
namespace Clv;

/// <summary>Raverav's degaussing coil, whose pulse affects all skeletons near her. If she stands still, she turns to Vidizazov while she uses it.</summary>
public class DistilleryRaverav : VexelBehavior
{
    public CharacterManager vidizazov;
    public Node degausser, turnTo;
    public Sound click;
    public List<Sound> sounds = [];
    public SoundSource degaussSource;
    public Light degaussLight;

    public ClipState degauss;
    public CharacterManager manager;
    public CharacterPlatformMovement platform;
    public float idleTime, degaussLightVelocity;
    public bool turnToVidizazov;
    public SkeletonGlitch[] glitches = [];

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        platform = Get<CharacterPlatformMovement>();
        degauss = myAnimation.GetOrAddClip("RaveravDegauss");
        degauss.Layer = 100;
        degauss.AddBone(node.Find("Rig/Hips/Torso/Chest"));
        degausser.LocalScale = Vector3.Zero;
        // Collected once, so skeletons created later do not count towards the strength of the
        // pulse.
        glitches = [.. Stage.FindAll<SkeletonGlitch>()];
        (degaussLight.intensity, degaussLight.enabled, degaussSource.enabled) = (0, false, false);
        EventManager.AddEventListener("raverav-degauss", StartDegauss);
    }

    public void StartDegauss()
    {
        // A request during a running gesture is ignored.
        if (degauss.Enabled) return;
        myAnimation.Play(degauss.Name);
        (degauss.NormalizedTime, degauss.Weight) = (0, 0);
    }

    /// <summary>Called by the animation clip when she presses the button.</summary>
    public void OnPressDegaussButton()
    {
        EventManager.TriggerEvent("degauss");
        // Up to a summed degaussTime of 0.4 the strength is 0, and from 1 on it stays at 0.8
        // cubed, or 0.512. A sum of 0.7 gives 0.6, less 0.2 is 0.4, cubed 0.064. No skeletons
        // count like a sum of 0.
        float totalFlare = glitches.Length == 0 ? -1 / 3f : (glitches.Sum(g => g.degaussTime) - 0.25f) / 0.75f;
        float strength = MathF.Pow(totalFlare < 0 ? 0 : Math.Clamp(MathF.Min(totalFlare, 1) - 0.2f, 0, 1), 3);
        AudioManager.PlayClip(click, false, 0.6f);
        (degaussLight.intensity, degaussLight.enabled) = (strength, true);
        degaussSource.enabled = true;
        degaussSource.clip = SharedRandom.Pick(sounds);
        degaussSource.volume = strength;
        degaussSource.Play();
    }

    protected override void Update()
    {
        if (degaussSource.volume < 0.01f) degaussSource.enabled = false;
        degaussLight.intensity = Maths.DampedSpring(degaussLight.intensity, 0, ref degaussLightVelocity, 0.5f);
        if (degaussLight.intensity < 0.01f) degaussLight.enabled = false;
        idleTime = platform.idleState.Weight > 0.5f ? idleTime + Clock.Delta : 0;
        if (!degauss.Enabled) return;
        float progress = degauss.NormalizedTime;
        // Fades in over the first fifth of the clip and out over the last. The coil's size follows
        // the same curve.
        degauss.Weight = Lerp.EaseInOut(0, 1, progress, 0, 0.2f) * Lerp.EaseInOut(1, 0, progress, 0.8f, 0.2f);
        degausser.LocalScale = new Vector3(degauss.Weight);
        if (progress > 0.8f && turnToVidizazov) ResumeFollowing();
        else if (progress <= 0.8f && idleTime > 0.5f && !turnToVidizazov) FaceVidizazov();
    }

    void FaceVidizazov()
    {
        turnToVidizazov = true;
        turnTo.Forward = (vidizazov.node.Position - node.Position) with { Y = 0 };
        // The destination lies just 0.01 behind her, so that the move amounts to a turn.
        turnTo.Position = node.Position - 0.01f * turnTo.Forward;
        manager.ClearFollow();
        manager.MoveTo(turnTo);
    }

    void ResumeFollowing()
    {
        turnToVidizazov = false;
        manager.ClearMove();
        manager.Follow(vidizazov);
    }
}
