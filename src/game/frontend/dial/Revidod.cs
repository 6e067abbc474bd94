/*
 * Runs the dial: it drifts by itself, stops for a chosen section, turns there, rests and drifts
 * again. Start opens the dial at the saved section and shows its menu after a delay. SpinToAngle
 * requests a turn, and Update carries it out through TurnToTarget, with compassTime as the angle
 * of the dial throughout. JoinCircle and LeaveCircle shift the idle turning between the dial and
 * the acetate layer. The gamepad methods move the selection through sections, starting from index.
 */
namespace Clv;

/// <summary>The act selection: a dial with ten sections. It turns slowly by itself, and quickly to the section that the player chooses.</summary>
[Order(20)]
public partial class Revidod : VexelBehavior
{
    [Singleton] public static Revidod main;
    public static float initialMenuDelay = 0.5f;

    /// <summary>Speed at which the dial turns by itself, in degrees per second.</summary>
    public float spin;
    /// <summary>Playback speed of the clip that moves the hands.</summary>
    public float dance;
    /// <summary>Speed at which the dial and the needle wobble.</summary>
    public float coffee;
    /// <summary>Strength with which the dial and the needle wobble.</summary>
    public float inaccuracy;
    /// <summary>Acceleration and maximum speed with which the dial turns to a section, in degrees and seconds.</summary>
    public float acceleration;
    public Sound acetateClip, projectorClip, pinClip, vibrateClip;
    public float acetateVolume, projectorVolume, pinVolume, vibrateVolume;
    public float initialPause = 10, driftPause = 10;
    /// <summary>Falls to 0 when a section is chosen, and returns to 1 some time after the dial has arrived there.</summary>
    public float drift;
    /// <summary>
    /// True from the choice of a section until the pause after the turn is over; meanwhile drift
    /// goes to 0.
    /// </summary>
    public bool manual;
    public CompassSection[] sections = new CompassSection[10];
    /// <summary>
    /// Position in sections from which the D-pad moves on.
    /// </summary>
    public int index;
    public Node acetateLayer, compassLayer, north, bearing;
    public float compassTime, acetateTime;
    /// <summary>
    /// Is 0 while the dial is left alone and approaches 1 while the player points at a section.
    /// </summary>
    public float transition, transitionTarget, transitionVelocity;
    public float manualTarget, manualVelocity, manualTimeout;
    /// <summary>
    /// False while a requested turn waits for the drift to end, true once its target has been
    /// fixed.
    /// </summary>
    public bool manualRotation;

    readonly Noise1 noisex = CreateWobbleNoise(), noisey = CreateWobbleNoise(), noise = new(64);
    ClipState handsRotateState;
    PlayingSound acetateSound, projectorSound, pinSound, vibrateSound;

    /// <summary>Creates noise that often returns to 0, with occasional jolts.</summary>
    static Noise1 CreateWobbleNoise()
    {
        var wobble = new Noise1(64);
        for (int i = 0; i < wobble.size; i++)
        {
            if (SharedRandom.Value < 0.5f) wobble.samples[i] = 0;
            // Drawn independently of the line above, so about 10% of the samples become 3, 45%
            // become 0 and 45% stay. After 2 * n - 1 in Update, these give 5 for a jolt and -1 for
            // rest.
            if (SharedRandom.Value < 0.1f) wobble.samples[i] = 3;
        }
        return wobble;
    }

    protected override void Create()
    {
        acetateLayer = Find("Null/Acetate");
        compassLayer = Find("Null/Revidod");
        north = Find("North");
        bearing = compassLayer.Find("Null/Bearing");
        // Listed in the order in which the D-pad steps through them.
        string[] sectionNames = ["01_Act1", "02_Demo", "03_Act2", "04_DivarIrozod", "05_Act3", "06_Telephone", "07_Act4", "08_Zado", "09_Act5", "10_Broadcast"];
        for (int i = 0; i < sectionNames.Length; i++) sections[i] = compassLayer.Find(sectionNames[i]).Get<CompassSection>();
        acetateSound = AudioManager.PlayClip(acetateClip, true, acetateVolume);
        projectorSound = AudioManager.PlayClip(projectorClip, true, projectorVolume);
        pinSound = AudioManager.PlayClip(pinClip, true, pinVolume);
        vibrateSound = AudioManager.PlayClip(vibrateClip, true, vibrateVolume);
        // These three start silent, and UpdateSounds sets their volume from the movement in each
        // frame.
        acetateSound.Volume = pinSound.Volume = vibrateSound.Volume = 0;
    }

    protected override void OnEnabled()
    {
        handsRotateState = Find("Null/Revidod/CompassHands").Get<ClipPlayer>()["Rotate"];
        handsRotateState.Enabled = true;
        handsRotateState.Weight = 1;
        // Stops the clip's own playback, as Update advances its time by dance.
        handsRotateState.Speed = 0;
    }

    protected override void Start()
    {
        Gamepad.Add(this);
        GameStateManager.SetGameVar("compass", "true", true);
        string act = GameStateManager.GetGameVar("compass-section").ToString();
        if (act == "none") act = "one";
        // Reads data and locked, so the Start of the sections must have run before. If no section
        // has this act, none is selected and no menu opens.
        if (CompassSection.allSections.Find(s => s.data.actName == act) is { } section) OpenAtSection(FindNextAvailable(section));
        CompassSection.allSections.Sort();
    }

    /// <summary>Returns the section or, if it is locked, the next available one. After the last section, the search continues with the first.</summary>
    CompassSection FindNextAvailable(CompassSection section) =>
        sections.Skip(Array.IndexOf(sections, section)).Concat(sections).First(next => !next.locked);

    void OpenAtSection(CompassSection section)
    {
        index = Array.IndexOf(sections, section);
        section.Select();
        section.Activate(false);
        // Has to follow Activate, which requests an animated turn: this replaces it with an
        // immediate one, and relies on manual having been set there. The needle is likewise
        // snapped after its animated call.
        SnapToAngle(section.angle, initialPause);
        CompassHairpin.main.SetRotation(section.angle, true);
        // Blocks input until the delayed menu opens, so that no other section can be chosen in
        // between.
        InputManager.Lock();
        StartCoroutine(TimeUtils.Delay(() =>
        {
            InputManager.Release();
            section.Launch();
        }, initialMenuDelay));
    }

    // ---- turning

    public void SnapToAngle(float angle, float timeout)
    {
        manualVelocity = transitionVelocity = 0;
        manualRotation = true;
        bearing.LocalEuler = new Vector3(0, angle, 0);
        // Takes the bearing as the absolute angle, which expects the dial to be still unturned:
        // bearing is a child of compassLayer and turns with it. TurnToTarget adds compassTime for
        // this reason.
        manualTarget = compassTime = GetBearingAngle();
        manualTimeout = timeout;
    }

    /// <summary>
    /// Just marks the direction on the dial and requests the turn; the target is measured later,
    /// when the drift has ended.
    /// </summary>
    public void SpinToAngle(float angle)
    {
        bearing.LocalEuler = new Vector3(0, angle, 0);
        manual = true;
        manualRotation = false;
        manualTimeout = driftPause;
    }

    float GetBearingAngle()
    {
        var forward = bearing.Forward;
        // Gives -180 to 180 degrees, so the dial takes the shorter way. A bearing 30 degrees to
        // the left of north gives 30, one to the right -30.
        return Rotations.Angle(north.Forward, forward) * (Vector3.Dot(north.Right, forward) < 0 ? 1 : -1);
    }

    public void JoinCircle() => transitionTarget = 1;
    public void LeaveCircle() => transitionTarget = 0;

    protected override void Update()
    {
        float dt = Clock.Delta;
        double time = Clock.RealTime * coffee;
        transition = Maths.AccelerateTowards(transition, transitionTarget, ref transitionVelocity, acceleration);
        // Takes half a second from 1 to 0, and as long to return.
        drift = Motion.MoveTowards(drift, manual ? 0 : 1, 2 * dt);
        float idleWeight = 1 - transition;
        // Shares the idle turning with the line below: at transition 0.25, the dial gets three
        // quarters of spin and the acetate layer one quarter.
        compassTime -= spin * idleWeight * dt * drift;
        acetateTime += dt * transition * drift * spin;
        acetateLayer.LocalEuler = new Vector3(0, 0, acetateTime);
        compassLayer.LocalEuler = new Vector3(0, 0, compassTime);
        float turning = Math.Clamp(MathF.Abs(manualVelocity) / acceleration, 0, 1);
        float wobble = inaccuracy * Math.Clamp(idleWeight * drift + turning, 0, 1);
        compassLayer.LocalPosition = new Vector3((2 * noisex.Cubic(time) - 1) * wobble, (2 * noisey.Cubic(time) - 1) * wobble, 0);
        handsRotateState.Time += dt * dance;
        if (manual) TurnToTarget(dt);
        UpdateSounds(idleWeight, turning);
    }

    void TurnToTarget(float dt)
    {
        if (!manualRotation)
        {
            // The dial still moves by itself, so a target measured now would be off by the rest of
            // the drift.
            if (drift > 0) return;
            manualRotation = true;
            manualTarget = compassTime + GetBearingAngle();
        }
        compassTime = Maths.AccelerateTowards(compassTime, manualTarget, ref manualVelocity, acceleration, acceleration);
        // Update has already applied the angle from before this step.
        compassLayer.LocalEuler = new Vector3(0, 0, compassTime);
        // A velocity of exactly 0 means that the dial has arrived; from then on the pause counts
        // down, and its end lets the drift return.
        if (manualVelocity != 0) return;
        manualTimeout -= dt;
        if (manualTimeout <= 0) manual = manualRotation = false;
    }

    void UpdateSounds(float idleWeight, float turning)
    {
        acetateSound.Volume = acetateVolume * (MathF.Abs(manualVelocity) / acceleration + 0.1f * idleWeight * drift) * (0.8f + 0.2f * Math.Clamp(noise.Cubic(Clock.Time * 0.01f), 0, 1));
        // Gives a pitch of 1 for undisturbed drift as well as for a turn at full speed, and goes
        // down to 0.5 at a standstill.
        acetateSound.Pitch = 0.5f + 0.5f * turning + 0.5f * Math.Clamp(idleWeight * drift, 0, 1);
        pinSound.Volume = pinVolume * CompassHairpin.main.velocity;
        vibrateSound.Volume = vibrateVolume * CompassHairpin.main.vibrate;
    }

    // ---- gamepad

    public void OnGamepadAction()
    {
        if (CompassSection.lastSelected is { locked: false } section) section.Activate(true);
    }

    public void OnGamepadCancel() => CompassSection.lastSelected.OrNull()?.Deselect();

    /// <summary>Selects the next or previous section with the D-pad. With the stick, the player points at a section instead.</summary>
    public void OnGamepadSelect(Vector2 dir)
    {
        // The axis with the larger deflection decides, and up counts as backwards: (0.2, 0.9)
        // gives -0.9, the previous section.
        if (Gamepad.actions.Dpad.IsPressed) OnGamepadCycle(MathF.Abs(dir.X) > MathF.Abs(dir.Y) ? dir.X : -dir.Y);
    }

    public void OnGamepadCycle(float dir)
    {
        int step = dir < 0 ? -1 : 1;
        for (int i = 1; i <= sections.Length; i++)
        {
            // Wraps at both ends: from index 0, a step back gives Mod(-1, 10) = 9. The last
            // attempt is the current section itself, and if all are locked, nothing changes.
            int nextIndex = Maths.Mod(index + step * i, sections.Length);
            if (sections[nextIndex].locked) continue;
            index = nextIndex;
            sections[nextIndex].Select();
            return;
        }
    }
}
