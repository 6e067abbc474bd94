/*
 * Holds the state of one section and shows it through brightness, title, marks and hint. Start
 * reads the progress from the game variables. Select and Activate are separate steps: the first
 * highlights the section and lets the needle lean, the second turns dial and needle to it and can
 * open the menu through Launch. Both first or also reset the other sections in the static
 * allSections, so that one section at a time is selected and one activated. Update eases the
 * visible values towards the targets which these methods set.
 */
namespace Clv;

/// <summary>An act or an interlude on the dial.</summary>
[Order(10)]
public class CompassSection : VexelBehavior, IComparable<CompassSection>
{
    public static List<CompassSection> allSections = [];
    /// <summary>
    /// Deselect and Deactivate leave these as they are, so the gamepad, the needle and the menu can
    /// still refer to the section.
    /// </summary>
    public static CompassSection lastActivated, lastSelected;

    public GameStateManager.Act act;
    /// <summary>Position on the dial, in degrees.</summary>
    public float angle;
    public ActData data;
    public CompassInfo info;
    public CompassHint hint;
    public int scene;
    /// <summary>
    /// While activated is true, the section stays bright even if it is no longer selected.
    /// </summary>
    public bool started, finished, interlude, selected, launch, locked, activated;
    public float deltaTime;
    public float activeTarget, activeTime, activeVelocity;
    public float selectTarget, selectTime, selectVelocity;

    readonly Noise1 noise = new(64);
    Renderer unlockedRenderer, completeRenderer, lockedRenderer;
    SdfText title;

    protected override void Create()
    {
        lastSelected = lastActivated = null;
        // The first section to get here collects them all; the list stays filled until OnDestroyed
        // clears it.
        if (allSections.Count == 0) allSections.AddRange(Stage.FindAll<CompassSection>());
        // Leaves about a fifth of the samples at full strength, so that the activation in Update
        // advances in bursts.
        for (int i = 0; i < noise.size; i++)
            if (SharedRandom.Value > 0.2f) noise.samples[i] *= 0.1f;
        completeRenderer = FindSibling("_Complete").Get<Renderer>();
        info = new Node(name + "_Info", node.Parent) { LocalEuler = new Vector3(0, 0, angle) }.Add<CompassInfo>();
        hint = FindSibling("_Hint").Get<CompassHint>();
        // This sibling is optional; without it, Update leaves the renderers' visibility alone.
        lockedRenderer = FindSibling("_Locked")?.Get<Renderer>();
        unlockedRenderer = myRenderer;
        title = FindSibling("_Name").GetInChildren<SdfText>();
    }

    Node FindSibling(string suffix) => node.Parent.FindChild(name + suffix);

    protected override void Start()
    {
        data = GameStateManager.main.allActData[act];
        // An act is locked if its first scene doesn't exist. The last interlude also has a condition of its own.
        locked = !SceneFiles.Exists(data.firstSceneName) || data.actName == "the-late-broadcast" && !GameStateManager.CheckCondition("can-play-late-broadcast", false);
        started = GameStateManager.CheckCondition($"{data.actName}:{data.startedVar}", false);
        finished = GameStateManager.CheckCondition($"{data.actName}:{data.finishedVar}", false);
        interlude = act > GameStateManager.Act.ActFive;
        if (interlude) title.text = LocUtility.ToUpper(LocManager.main.Loc(data.multilineActName, data.multilineTid));
        else scene = GameStateManager.GetGameVar(data.actName + ":scene-number").ToInteger();
        completeRenderer.enabled = finished;
        // An untouched section keeps both marks hidden, as CompassInfo creates them disabled.
        if (!started && !finished) return;
        if (!interlude && !finished) info.SetNumeral(scene);
        info.started.enabled = !finished;
        info.finished.enabled = finished;
    }

    protected override void OnDestroyed()
    {
        allSections.Clear();
        lastSelected = lastActivated = null;
    }

    /// <summary>
    /// Needs data, which Start assigns, so the list can't be sorted before the Start of the
    /// sections.
    /// </summary>
    public int CompareTo(CompassSection other) => data.order.CompareTo(other.data.order);

    /// <summary>
    /// Select and Deselect share this condition, so a section clears the translated name just where
    /// it would have set one.
    /// </summary>
    bool HasSubtitle => LocManager.main.NotEnglish && !locked;

    public void Select()
    {
        // Has to come first: Deselect switches off the needle's pull and clears the subtitle
        // layer, both of which are set for this section below.
        foreach (var other in allSections)
            if (other != this) other.Deselect();
        lastSelected = this;
        selected = true;
        selectTarget = 1;
        hint.Focus();
        CompassHairpin.main.pull = true;
        if (!HasSubtitle) return;
        // The infinite duration keeps the name on screen until Deselect clears it.
        Subtitler.main.Set(TextUtils.DecodeHtmlEntities(LocManager.main.Loc(data.verboseActName, data.tid)), Subtitler.main.layer_loc, float.PositiveInfinity);
        Subtitler.main.SetDebugLocData(data.verboseActName, data.tid);
        Subtitler.main.DisableRayTarget();
    }

    public void Deselect()
    {
        selectTarget = 0;
        selected = false;
        hint.target = 0;
        CompassHairpin.main.pull = false;
        if (HasSubtitle) Subtitler.main.ClearLoc();
    }

    public void Activate(bool launch)
    {
        lastActivated = this;
        activated = true;
        foreach (var other in allSections)
            if (other != this) other.Deactivate();
        activeTarget = 1;
        hint.Action();
        Revidod.main.SpinToAngle(angle);
        CompassHairpin.main.SetRotation(angle, false);
        // Ends the lean towards the pointer while the needle turns to its new angle.
        CompassHairpin.main.pull = false;
        this.launch = launch;
        if (launch) Launch();
    }

    public void Deactivate()
    {
        activated = false;
        activeTarget = 0;
    }

    public void Launch()
    {
        launch = false;
        // A finished act offers a restart even if it is also marked as started. One that was
        // started but whose current scene doesn't exist offers a restart too.
        DududurOvod.main.Show(!started && !finished ? "Start" : finished || !CanContinue ? "Restart" : "Continue");
    }

    // The save may come from a version of the game with more scenes.
    bool CanContinue => interlude || SceneFiles.Exists(data.GetGameVar("current-scene-name").stringValue);

    protected override void Update()
    {
        float dt = Clock.Delta;
        // Runs between 0.2 and 2 times the real frame time, depending on the noise.
        deltaTime = 2 * dt * (0.1f + 0.9f * Math.Clamp(noise.Cosine(Clock.Time * 5), 0, 1));
        // Activation gets up to speed quickly but is capped at 0.5, so it takes longer than the
        // way back.
        activeTime = Maths.AccelerateTowards(activeTime, activeTarget, ref activeVelocity, activeTarget > 0 ? 64 : 4, activeTarget > 0 ? 0.5f : 4, deltaTime);
        selectTime = Maths.AccelerateTowards(selectTime, activated ? 1 : selectTarget, ref selectVelocity, selectTarget > 0 ? 32 : 4, float.PositiveInfinity, dt);
        float idleBrightness = finished ? 0.25f : 0.5f;
        // Goes from idle to 1: a finished section at selectTime 0.5 gets 0.25 + 0.5 * 0.75 =
        // 0.625.
        float brightness = idleBrightness + Math.Clamp(selectTime, 0, 1) * (1 - idleBrightness);
        unlockedRenderer.material.Set("_Albedo", brightness);
        unlockedRenderer.material.Set("_Threshold", MathF.Max(activeTime, 0));
        completeRenderer.material.Set("_Albedo", brightness);
        title.alpha = (1 + brightness) / 2;
        if (lockedRenderer == null) return;
        lockedRenderer.material.Set("_Albedo", brightness);
        lockedRenderer.enabled = locked;
        unlockedRenderer.enabled = !locked;
    }
}
