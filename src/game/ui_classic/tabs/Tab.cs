namespace Clv;

/// <summary>The panel of an actor in the Classic style: its name, and below it a symbol for each available action. An arrow can point at the actor.</summary>
public partial class Tab : Fragspace, IActorTab
{
    /// <summary>Depth between the parts of the tab.</summary>
    public const float epsilon = 0.0001f;
    /// <summary>In pixels.</summary>
    public const int margin = 16;
    const float FadeAcceleration = 84;

    /// <summary>All tabs, in the order of their creation.</summary>
    static readonly List<Tab> all = [];

    public Node track;
    public string text = "";
    public string[] actions = [];
    /// <summary>A script that runs after each choice, "[ACTION]" being the chosen symbol and "[TAB]" the tab.</summary>
    public string response = "";
    public ScreenElement element;
    public ScreenTrigger trigger;
    public Frame frame;
    public Renderer render;
    /// <summary>Current opacity, and the opacity that the actor asks for.</summary>
    public float fade, alpha = 1;
    public bool opened;
    /// <summary>Size of the content in pixels. Always even, so that the centre lies on the corner of a pixel.</summary>
    public Vector2 size;

    TabOrbit orbit;
    Octo octo;
    Disc disc;
    Label label;
    Options options;
    Node _track;
    float visibility, fade_v;
    /// <summary>The side of the actor on which the tab is, the distance of the arrow's tip from the middle of the tab's side, and by how much it misses the actor. Null if there is no arrow.</summary>
    (ActorTabPlacement side, float arrowOffset, float missDistance)? arrow;
    /// <summary>Whether the tab must be laid out again.</summary>
    bool changed = true;
    /// <summary>Whether the tab accepts input, and whether one of its symbols is selected.</summary>
    bool isReady, isPointedAt;
    /// <summary>Whether the tab is about to accept input. It already blocks presses on what lies below it.</summary>
    bool isAppearing;
    /// <summary>Receives "OnModalFocused", "OnModalDefocused" and "OnModalSelected".</summary>
    Node listener;
    Action<string> func;

    public ActorTabPlacement placement => orbit.Placement;
    public bool visible => fade > 0;
    public bool empty => size.X == 0 || size.Y == 0;
    /// <summary>Size of the background, in pixels.</summary>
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
        // An empty renderer, so that this node receives BeforeDraw in every frame.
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
        SetReady(false);
        NotifyFocus();
    }

    // ---- called by the actor

    public void Open() => opened = true;
    public void Close() => opened = false;
    public void Remove() => node.Destroy();
    public bool GetVisibleState() => visible;
    public bool GetOpenedState() => opened;
    public Vector2 GetViewportPosition() => Vector.ToVector2(node.Position);
    public void SetActionHandler(Action<string> handler) => func = handler;
    public void SetListener(Node node) => listener = node;
    public void SetTrackTransform(Node transform) => track = transform;
    public void SetRestPlacement(ActorTabPlacement placement) => orbit.RestPlacement = placement;
    public void SetLocking(ActorTabLocking locking) => orbit.Locking = locking;
    public void SetAlpha(float alpha) => this.alpha = alpha;
    public void SetDebugLocData(string us, string tid) { }

    public void SetContents(string label, string[] symbols)
    {
        changed |= text != label || !actions.SequenceEqual(symbols);
        (text, actions) = (label, symbols);
        if (isReady) Rebind();
    }

    // ---- update

    protected override void Update()
    {
        if (clear) selected = -1;
        clear = false;
        if (track != _track)
        {
            frame = track.Exists() ? Frame.GetOrCreate(track) : null;
            actorHead = track.Exists() ? track.GetSelfAndDescendants().FirstOrDefault(static t => t.name == "Head") : null;
        }
        _track = track;
        if (changed) UpdateLayout();

        bool shouldShow = opened && !orbit.IsOffscreen && render.IsVisible && !empty && IsSceneUncovered;
        FollowActor(shouldShow);
        visibility = Maths.AccelerateTowards(visibility, shouldShow ? 1 : 0, ref fade_v, FadeAcceleration);
        fade = visibility * alpha;
        SetReady(fade == 1 && actions.Length > 0);
        isAppearing = shouldShow && !isReady && alpha == 1 && actions.Length > 0;
        trigger.enabled = isReady || isAppearing;
        ApplyEarlyPress();
        if (isReady) UpdateSelectables();
        NotifyFocus();
        options.Update();
        label.Update();
        octo.Update();
        disc.Update();
    }

    /// <summary>Whether the scene accepts input, and neither menus, popups nor documents cover it.</summary>
    static bool IsSceneUncovered =>
        (!GameStateManager.main.Exists() || GameStateManager.main.sceneInteractable) && !Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo);

    void UpdateLayout()
    {
        changed = false;
        size = default;
        Shape[] shapes = [options, label, octo, disc];
        foreach (var shape in shapes) shape.Reshape();
        foreach (var shape in shapes) shape.Layout();
    }

    /// <summary>Enlarges the content to at least this size or, if <paramref name="relative"/>, by this size.</summary>
    void Extend(float x, float y, bool relative)
    {
        size = relative ? size + new Vector2(x, y) : Vector2.Max(size, new Vector2(x, y));
        size = new Vector2(RoundUpToEven(size.X), RoundUpToEven(size.Y));

        static float RoundUpToEven(float pixels) => MathF.Round(pixels) is var rounded && rounded % 2 != 0 ? rounded + 1 : rounded;
    }

    void FollowActor(bool shouldShow)
    {
        orbit.ScreenSize = new Vector2(View.width, View.height);
        orbit.Gap = margin + Shape.triangle;
        orbit.SetBoundary(orbit.Gap);
        orbit.ActorRect = frame.Exists() ? frame.GetScreenRect() : new Rect(orbit.ScreenSize.X / 2, orbit.ScreenSize.Y / 2, 0, 0);
        orbit.TabSize = area;
        var previousSide = orbit.Placement;
        if (visibility == 0) orbit.SnapToSide();
        // A tab that can move round its actor stays on its side while the pointer is near.
        else if (orbit.Locking != ActorTabLocking.Orbit || !IsPointerNear) orbit.ChooseSide();
        // On another side of the actor other positions are free, so choose anew until the tab is there.
        if (visibility > 0 && orbit.Placement != previousSide) settlingFrames = 30;
        var centre = orbit.Advance();
        if (shouldShow || orbit.Locking != ActorTabLocking.None)
        {
            var clampedCentre = orbit.ClampToScreen(centre);
            if (orbit.Locking != ActorTabLocking.Vertical) centre.X = clampedCentre.X;
            if (orbit.Locking != ActorTabLocking.Horizontal) centre.Y = clampedCentre.Y;
        }
        centre = AvoidObstacles(centre, shouldShow);
        arrow = frame.Exists() ? positioner.FindArrow(centre) : null;
        node.Position = new Vector3(centre * View.frag, FindFreeDepth(frame.Exists() ? frame.GetNormalizedDepth() : 0));
        trigger.max = area / 2 * View.frag;
        trigger.min = -trigger.max;
    }

    /// <summary>Gives each tab a depth of its own, so that the parts of overlapping tabs don't mix.</summary>
    float FindFreeDepth(float depth)
    {
        const float Thickness = 4 * epsilon;
        foreach (var other in all)
        {
            if (other == this) break;
            if (MathF.Abs(other.node.Position.Z - depth) < Thickness) depth = other.node.Position.Z + Thickness;
        }
        return depth;
    }

    void SetReady(bool ready)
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
        RemoveSelectables();
        Layer.Decrement(Layer.Tabs);
    }

    /// <summary>Notifies the listener when pointer or gamepad select a symbol of the tab, or leave it.</summary>
    void NotifyFocus()
    {
        bool hasFocus = isReady && selected >= 0;
        if (hasFocus == isPointedAt) return;
        isPointedAt = hasFocus;
        listener.OrNull()?.Send(hasFocus ? "OnModalFocused" : "OnModalDefocused");
    }

    /// <summary>The parts' sizes depend on the text size, and all tabs share them.</summary>
    public void OnTextResize()
    {
        Shape.Rescale();
        changed = true;
    }

    public void OnScreenResize()
    {
        changed = true;
        settlingFrames = 30;
    }
}
