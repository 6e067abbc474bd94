namespace Clv;

/// <summary>Opens the hull while the player character is in the cabin, sets up the mist, and plays the awakening at the start.</summary>
public partial class TugboatStaging : VexelBehavior
{
    /// <summary>Navigation area of the deck, as a bit of <see cref="NavAgent.areaMask"/>.</summary>
    const int DeckAreaMask = 8;

    [Singleton] public static TugboatStaging main;

    public Node boatRoot;
    /// <summary>Objects that are only active while the camera is on their side, and objects below deck, only active while the hull is open.</summary>
    public Node portRoot, starboardRoot, lowerRoot, portLowerRoot, starboardLowerRoot;
    public float peelBias = 5;
    public float foliageSwingOffset;
    /// <summary>Start and end of the fog on deck, in metres, for a camera that looks along the boat (Z) and across it (X).</summary>
    public Vector2 fogRangeAxisZ = new(20, 60), fogRangeAxisX = new(20, 60);

    public float blend, blendTarget, blendVelocity, peel, peelTarget, peelVelocity;
    public bool intro, interior;
    public float introBlend, introBlendTarget, introBlendVelocity;
    public float mistTime, mistSpeed = 1, mistSpeedTarget = 1, mistSpeedVelocity;
    /// <summary>The node at which the hull begins to open. If empty, it begins at <see cref="TugboatCameraRig.playerPseudo"/>.</summary>
    public Node peelOrigin;
    /// <summary>The point at which the hull opens. It follows <see cref="peelOrigin"/> or <see cref="TugboatCameraRig.playerPseudo"/> smoothly.</summary>
    public Vector3 playerPosition, playerVelocity;
    public List<NavAgent> agents = [];
    List<CharacterTintCameraTrigger> tintTriggers = [];

    protected override void Create()
    {
        tintTriggers = Stage.FindAll<CharacterTintCameraTrigger>();
        agents = Stage.FindAll<NavAgent>();
        Material.Global.Set("_TugboatMistSpeed", mistSpeed);
    }

    protected override void Start()
    {
        Actor.playerTag = "PseudoPlayer";
        EventManager.AddEventListener("tugboat-enter", OnTugboatEnter);
        EventManager.AddEventListener("tugboat-exit", OnTugboatExit);
        EventManager.AddEventListener("gamevar-changed", OnGamevarChanged);
        Snap();
    }

    protected override void OnDestroyed()
    {
        foreach (string value in (ReadOnlySpan<string>)["Center", "Player", "Interior", "Peel", "PeelBias", "Swing", "MistTime", "MistSpeed"]) Material.Global.Remove("_Tugboat" + value);
    }

    static bool IsInside => GameStateManager.CheckCondition("temp:tugboat-inside");

    // ---- script methods

    public void OnTugboatEnter() => interior = true;
    public void OnTugboatExit() => interior = false;
    public void OnGamevarChanged() => interior = IsInside;

    public void IntroStart()
    {
        intro = true;
        introBlend = introBlendTarget = 1;
    }

    public void IntroFadeIn() => introBlendTarget = 0;
    public void IntroStop() => intro = false;

    public void SetMistSpeed(string value) => SetMistSpeed(Maths.ToFloat(value));
    public void SetMistSpeed(float value) => (mistSpeedTarget, mistSpeed, mistSpeedVelocity) = (value, value, 0);
    public void BlendMistSpeed(string value) => BlendMistSpeed(Maths.ToFloat(value));
    public void BlendMistSpeed(float value) => mistSpeedTarget = value;

    public void SetPeelOrigin(string path) => peelOrigin = Stage.Find("/" + path);
    public void ClearPeelOrigin() => peelOrigin = null;

    public void Snap()
    {
        interior = IsInside;
        blend = blendTarget = peel = peelTarget = interior ? 1 : 0;
        playerPosition = PeelPoint;
        blendVelocity = peelVelocity = 0;
        playerVelocity = default;
        Update();
    }

    /// <summary>While the player character is inside, closes the deck to him: a press on the ceiling would otherwise lead there. Other characters may use both.</summary>
    public void ApplyPlayerMask()
    {
        bool isInside = IsInside;
        foreach (var agent in agents.FindAll(a => a.Exists()))
        {
            bool isDeckClosed = isInside && agent.node.tag == "Player";
            // On a moving boat, a second agent finds the paths for the character.
            foreach (var walker in (ReadOnlySpan<NavAgent>)[agent, agent.node.Get<CharacterAgent>()?.current ?? agent])
                walker.areaMask = isDeckClosed ? walker.areaMask & ~DeckAreaMask : walker.areaMask | DeckAreaMask;
        }
    }

    // ---- update

    Vector3 PeelPoint => (peelOrigin.OrNull() ?? TugboatCameraRig.main.playerPseudo).Position;

    protected override void Update()
    {
        // Each click, tap or action button raises the event. Only the script of the awakening listens to it, until the first one.
        if (Pointer.released || Touches.tapped || Gamepad.enabled && Gamepad.actions.Action.WasPressed) EventManager.TriggerEvent("player-woke-up");
        playerPosition = Maths.AccelerateTowards(playerPosition, PeelPoint, ref playerVelocity, 5);
        UpdateBlends();
        UpdateSideRoots();
        UpdateLowerRoots();
        UpdateMist();
        UpdateShaderGlobals();
        if (blend is > 0 and < 1)
            foreach (var tintTrigger in tintTriggers) tintTrigger.OrNull()?.MarkForRender();
    }

    void UpdateBlends()
    {
        if (intro)
        {
            introBlend = Maths.AccelerateTowards(introBlend, introBlendTarget, ref introBlendVelocity, 0.1f, 0.1f);
            blend = blendTarget = introBlend;
        }
        else if (interior)
        {
            blendTarget = peelTarget = 1;
            blend = Maths.AccelerateTowards(blend, 1, ref blendVelocity, 0.4f, 0.4f);
            peel = Maths.AccelerateTowards(peel, 1, ref peelVelocity, 0.1f, 0.1f);
        }
        else
        {
            peelTarget = 0;
            peel = Maths.AccelerateTowards(peel, 0, ref peelVelocity, 0.25f, 0.25f);
            blendTarget = peel < 0.25f ? 0 : 1;
            blend = Maths.AccelerateTowards(blend, blendTarget, ref blendVelocity, 0.4f, 0.4f);
        }
    }

    void UpdateSideRoots()
    {
        float x = Camera.Main.node.Position.X;
        if (x < 0 && !portRoot.IsActive) portRoot.IsActive = true;
        else if (x > 0 && portRoot.IsActive) portRoot.IsActive = false;
        if (portRoot.IsActive == starboardRoot.IsActive) starboardRoot.IsActive = !portRoot.IsActive;
    }

    void UpdateLowerRoots()
    {
        if (peel > 0 && !lowerRoot.IsActive) SetLowerRootsActive(true, "tugboat-peeled");
        else if (peel == 0 && lowerRoot.IsActive) SetLowerRootsActive(false, "tugboat-unpeeled");
    }

    void SetLowerRootsActive(bool active, string eventName)
    {
        EventManager.TriggerEvent(eventName);
        GameStateManager.SetGameVar("temp:tugboat-peeled", active, true);
        lowerRoot.IsActive = portLowerRoot.IsActive = starboardLowerRoot.IsActive = active;
    }

    void UpdateMist()
    {
        var camera = Camera.Main;
        // With DirectX, the distances count from the near plane.
        float nearOffset = GameSettings.main.isDirectX ? camera.near : 0;
        float sideViewWeight = MathF.Min(MathF.Abs(Vector3.Dot(camera.node.Forward, Axis.Right)), 1);
        var fogRange = (new Vector2(nearOffset) + Vector2.Lerp(fogRangeAxisZ, fogRangeAxisX, sideViewWeight)) * (1 + Math.Clamp(blend, 0, 1));
        if (Atmosphere.Current is { } atmosphere) (atmosphere.fogStart, atmosphere.fogEnd) = (fogRange.X, fogRange.Y);
        mistSpeed = Maths.AccelerateTowards(mistSpeed, mistSpeedTarget, ref mistSpeedVelocity, 0.05f);
        mistTime += Clock.Delta * mistSpeed;
    }

    void UpdateShaderGlobals()
    {
        var globals = Material.Global;
        globals.Set("_TugboatCenter", new Vector4(Camera.Main.WorldToViewport(boatRoot.Position), 0));
        globals.Set("_TugboatPlayer", new Vector4(0, playerPosition.Y + 1.25f, playerPosition.Z, 1));
        globals.Set("_TugboatInterior", blend);
        globals.Set("_TugboatPeel", peel);
        globals.Set("_TugboatPeelBias", peelBias);
        globals.Set("_TugboatSwing", TugboatMotion.main.GetRotationOffset(foliageSwingOffset).X);
        globals.Set("_TugboatMistTime", mistTime);
    }
}
