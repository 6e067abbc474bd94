namespace Clv;

/// <summary>Two typed texts on two plates side by side. Whichever the pointer is over is read: it alone is bright, and points down at those who talk.</summary>
[Order(60)]
public class GroveUI_Classic : Fragspace, IGroveWindows
{
    sealed class Side
    {
        public ClassicGroveConversation talk;
        public Renderer render;
        /// <summary>The one who lives here.</summary>
        public Node who;
        /// <summary>1 for the right one, and -1 for the left one.</summary>
        public int sign;
        /// <summary>How much it is read, from 0 to 1.</summary>
        public float read;
    }

    const float speed = 4;
    /// <summary>How much is left of the plate that waits.</summary>
    const float waiting = 0.6f;
    /// <summary>Columns of each plate that stay empty on either side; above and below it is one line.</summary>
    const int padding = 3;
    const int fewestColumns = 20;
    /// <summary>The share of the picture that they may take from above.</summary>
    const float lowest = 0.42f;

    /// <summary>Of each text; narrow pictures have fewer columns, and more rows instead.</summary>
    public int rows = 8, columns = 30;
    public Node left, right;
    public GroveDialogManager manager;

    float presence;
    bool isOpen;
    Side[] sides = [];

    public void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right) { }
    public void BeginDialog() => manager.StartConversation();
    // Each text knows itself whether it is read.
    public void FocusLeft() { }
    public void FocusRight() { }

    public void StartConversations(BaseConversation leftTalk, BaseConversation rightTalk)
    {
        sides = [Open(leftTalk, left, -1), Open(rightTalk, right, 1)];
        isOpen = true;
    }

    Side Open(BaseConversation talk, Node who, int sign)
    {
        var side = new Side { talk = (ClassicGroveConversation)talk, who = who, sign = sign };
        side.render = (Renderer)new Node("Plate", node) { layer = ScreenManager.layer }.Add(new Renderer { mesh = Resources.Find<Mesh>("TextWindow"), neverCulled = true });
        side.render.Share(Resources.Find<Material>("TextWindowDisc").Copy(), Resources.Find<Material>("TextWindowBox").Copy());
        ((GroveTextArea)side.talk.area).turn = toTheRight =>
        {
            if (toTheRight) manager.FocusRight();
            else manager.FocusLeft();
        };
        return side;
    }

    public void Cleanup()
    {
        isOpen = false;
        foreach (var side in sides) Run(side.talk.CleanUp());
    }

    protected override void Update()
    {
        if (!manager.running || !Pointer.enabled || InputManager.main.escaped) return;
        if (Pointer.position.X > 0.5f) manager.SetFocus(manager.rightConversation, false);
        else if (Pointer.position.X < 0.5f) manager.SetFocus(manager.leftConversation, false);
    }

    // ---- every frame, once both texts have grown

    protected override void LateUpdate()
    {
        MeasureView();
        presence = Motion.Towards(presence, isOpen ? 1 : 0, Clock.Delta * speed);
        foreach (var side in sides) Place(side);
        if (presence == 0 && !isOpen && sides.Length > 0) node.Active = false;
    }

    void Place(Side side)
    {
        var area = side.talk.area;
        Fit(area);
        side.read = Motion.Towards(side.read, side.talk.IsFocused ? 1 : 0, Clock.Delta * speed);
        area.secondaryOpacityFactor = Lerp.Linear(ClassicGroveConversation.dim, 1, side.read);

        float lines = Lerp.EaseInOut(1, area.height, presence);
        var size = new Vector2(area.width + 2 * padding, lines + 2) * area.glyph;
        var top = new Vector2(view.X / 2 + side.sign * (size.X + TextWindow.margin) / 2, view.Y - TextWindow.margin);
        var at = new Vector2(MathF.Round(top.X), MathF.Round(top.Y - size.Y / 2));
        side.render.node.Position = new Vector3(at * frag, 0.1f);

        // The text hangs from the top.
        var corner = at + new Vector2(padding * area.glyph.X - size.X / 2, size.Y / 2 - area.glyph.Y - area.size.Y * view.Y);
        side.talk.SetContentPosition(new Vector3(corner * frag, 0));
        Dress(side, size / 2, at.X);
    }

    /// <summary>Both fit beside each other.</summary>
    void Fit(TextArea area)
    {
        int fitting = (int)((view.X - 3 * TextWindow.margin) / 2 / area.glyph.X) - 2 * padding;
        int width = Math.Max(Math.Min(columns, fitting), fewestColumns), height = Math.Min(rows * columns / width, (int)(view.Y * lowest / area.glyph.Y) - 2);
        if (area.width == width && area.height == height) return;
        (area.width, area.height) = (width, height);
        area.reflow = true;
    }

    void Dress(Side side, Vector2 half, float middle)
    {
        var (glow, plate) = (side.render.Materials[0], side.render.Materials[1]);
        var area = side.talk.area;
        float tip = (int)area.glyph.X * 1.5f;
        float aside = side.who.Exists() ? Frame.GetOrCreate(side.who).GetViewportRect().Center.X * view.X - middle : 0;
        plate.Set("_Extent", new Vector4(half, 0, 0));
        plate.Set("_Triangle", new Vector4(tip * side.read, 0, Math.Clamp(aside, 2 * tip - half.X, half.X - 2 * tip), 0));
        glow.Set("_Scale", new Vector4(2 * half, 0, 0));
        // Behind the menu neither is there.
        var shown = Colour.White with { A = area.opacity * Lerp.Linear(waiting, 1, side.read) };
        plate.Set("_Color", shown);
        glow.Set("_Color", shown);
    }
}
