namespace Clv;

/// <summary>A small plate that points at an actor: his name, and below it a sign for each thing that the player can do there.</summary>
public partial class Tab : Fragspace, IActorTab
{
    /// <summary>Between what lies on the plate, the plate and what lies behind it.</summary>
    public const float epsilon = 0.0001f;
    /// <summary>Pixels that stay free around the tab.</summary>
    public const int margin = 16;
    const float fadeAcceleration = 84;

    /// <summary>In the order in which they came.</summary>
    static readonly List<Tab> all = [];

    public Node track;
    public string text = "";
    public string[] actions = [];
    /// <summary>A script that follows each choice, "[ACTION]" being the chosen sign and "[TAB]" the tab.</summary>
    public string response = "";
    public ScreenElement element;
    public ScreenTrigger trigger;
    public Frame frame;
    public Renderer render;
    /// <summary>How much of it is seen, and how much of that the actor wants.</summary>
    public float fade, alpha = 1;
    public bool opened;
    /// <summary>Of what lies on the plate, in even numbers of pixels, so that its middle is the corner of one.</summary>
    public Vector2 size;

    TabOrbit orbit;
    Octo octo;
    Disc disc;
    Label label;
    Options options;
    Node _track;
    float shown, fade_v;
    /// <summary>From which side it points at its actor, and how far aside.</summary>
    (ActorTabPlacement side, float tip, float missed)? pointing;
    /// <summary>The plate is laid out anew in the next frame.</summary>
    bool changed = true;
    /// <summary>It takes input.</summary>
    bool isReady, isPointedAt;
    /// <summary>It will in a moment, and keeps presses from what lies below.</summary>
    bool isComing;
    /// <summary>Told when somebody points at the tab, leaves it, or chooses.</summary>
    Node listener;
    Action<string> func;

    public ActorTabPlacement placement => orbit.placement;
    public bool visible => fade > 0;
    public bool empty => size.X == 0 || size.Y == 0;
    /// <summary>The plate, in pixels.</summary>
    public Vector2 area => size + 2 * new Vector2(Shape.margin);

    public static Tab Create(string name, ActorTabPlacement placement)
    {
        var tab = new Node(name).Add<Tab>();
        tab.orbit = new TabOrbit(placement);
        return tab;
    }

    protected override void Create()
    {
        all.Add(this);
        quantized = true;
        node.layer = ScreenManager.layer;
        orbit = new TabOrbit(default);
        // It shows nothing, but its node hears of every picture.
        render = (Renderer)node.Add(new Renderer { neverCulled = true });
        Shape.Rescale();
        (octo, disc, label, options) = (new Octo(this), new Disc(this), new Label(this), new Options(this));
        element = node.Add<ScreenElement>();
        trigger = node.Add<ScreenTrigger>();
        trigger.enabled = false;
    }

    protected override void OnDestroyed()
    {
        all.Remove(this);
        TakeInput(false);
        TellFocus();
    }

    // ---- what the actor says

    public void Open() => opened = true;
    public void Close() => opened = false;
    public void Remove() => node.Destroy();
    public bool GetVisibleState() => visible;
    public bool GetOpenedState() => opened;
    public Vector2 GetViewportPosition() => Vector.ToVector2(node.Position);
    public void SetActionHandler(Action<string> handler) => func = handler;
    public void SetListener(Node node) => listener = node;
    public void SetTrackTransform(Node transform) => track = transform;
    public void SetRestPlacement(ActorTabPlacement placement) => orbit.rest = placement;
    public void SetLocking(ActorTabLocking locking) => orbit.locking = locking;
    public void SetAlpha(float alpha) => this.alpha = alpha;
    public void SetDebugLocData(string us, string tid) { }

    public void SetContents(string label, string[] symbols)
    {
        changed |= text != label || !actions.SequenceEqual(symbols);
        (text, actions) = (label, symbols);
        if (isReady) Rebind();
    }

    // ---- every frame

    protected override void Update()
    {
        if (clear) selected = -1;
        clear = false;
        if (track != _track)
        {
            frame = track.Exists() ? Frame.GetOrCreate(track) : null;
            face = track.Exists() ? track.SelfAndDescendants().FirstOrDefault(static t => t.name == "Head") : null;
        }
        _track = track;
        if (changed) Arrange();

        bool show = opened && !orbit.isOffscreen && render.IsVisible && !empty && IsSceneFree;
        FollowActor(show);
        shown = Maths.AccelerateTowards(shown, show ? 1 : 0, ref fade_v, fadeAcceleration);
        fade = shown * alpha;
        TakeInput(fade == 1 && actions.Length > 0);
        isComing = show && !isReady && alpha == 1 && actions.Length > 0;
        trigger.enabled = isReady || isComing;
        TakeEarly();
        if (isReady) OfferPlaces();
        TellFocus();
        options.Update();
        label.Update();
        octo.Update();
        disc.Update();
    }

    /// <summary>Neither a menu nor the documents lie over it.</summary>
    static bool IsSceneFree =>
        (!GameStateManager.main.Exists() || GameStateManager.main.sceneInteractable) && !Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo);

    void Arrange()
    {
        changed = false;
        size = default;
        Shape[] shapes = [options, label, octo, disc];
        foreach (var shape in shapes) shape.Reshape();
        foreach (var shape in shapes) shape.Place();
    }

    /// <summary>Makes room on the plate: at least so much, or so much more.</summary>
    void Extend(float x, float y, bool relative)
    {
        size = relative ? size + new Vector2(x, y) : Vector2.Max(size, new Vector2(x, y));
        size = new Vector2(Even(size.X), Even(size.Y));

        static float Even(float pixels) => MathF.Round(pixels) is var whole && whole % 2 != 0 ? whole + 1 : whole;
    }

    void FollowActor(bool show)
    {
        orbit.screen = new Vector2(View.width, View.height);
        orbit.gap = margin + Shape.triangle;
        orbit.SetBoundary(orbit.gap);
        orbit.actor = frame.Exists() ? frame.GetScreenRect() : new Rect(orbit.screen.X / 2, orbit.screen.Y / 2, 0, 0);
        orbit.size = area;
        var side = orbit.placement;
        if (shown == 0) orbit.SnapToSide();
        // It does not go round its actor while a hand is near.
        else if (orbit.locking != ActorTabLocking.Orbit || !IsReachedFor) orbit.ChooseSide();
        // On another side other places are free.
        if (shown > 0 && orbit.placement != side) settling = 30;
        var centre = orbit.Advance();
        if (show || orbit.locking != ActorTabLocking.None)
        {
            var held = orbit.ClampToScreen(centre);
            if (orbit.locking != ActorTabLocking.Vertical) centre.X = held.X;
            if (orbit.locking != ActorTabLocking.Horizontal) centre.Y = held.Y;
        }
        centre = KeepClear(centre, show);
        pointing = frame.Exists() ? room.PointsFrom(centre) : null;
        node.Position = new Vector3(centre * View.frag, FreeDepth(frame.Exists() ? frame.GetNormalizedDepth() : 0));
        trigger.max = area / 2 * View.frag;
        trigger.min = -trigger.max;
    }

    /// <summary>Where there is no room for two they lie over each other, never within each other.</summary>
    float FreeDepth(float depth)
    {
        const float thickness = 4 * epsilon;
        foreach (var other in all)
        {
            if (other == this) break;
            if (MathF.Abs(other.node.Position.Z - depth) < thickness) depth = other.node.Position.Z + thickness;
        }
        return depth;
    }

    void TakeInput(bool ready)
    {
        if (ready == isReady) return;
        isReady = ready;
        if (ready)
        {
            Rebind();
            Layer.Increment(Layer.Tabs);
            return;
        }
        element.ReleaseCursor();
        Withdraw();
        Layer.Decrement(Layer.Tabs);
    }

    /// <summary>By pointer or gamepad.</summary>
    void TellFocus()
    {
        bool now = isReady && selected >= 0;
        if (now == isPointedAt) return;
        isPointedAt = now;
        listener.OrNull()?.Send(now ? "OnModalFocused" : "OnModalDefocused");
    }

    /// <summary>The text size has changed; tabs of all actors share it.</summary>
    public void OnTextResize()
    {
        Shape.Rescale();
        changed = true;
    }

    public void OnScreenResize()
    {
        changed = true;
        settling = 30;
    }
}
