namespace Clv;

/// <summary>Two typed texts on two plates, like two cards, each pointing down at those who talk. Whichever the pointer is over is read.</summary>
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
    }

    const float acceleration = 4, maxSpeed = 4, height = 0.75f, air = 0.05f;
    const int fewestColumns = 20;

    /// <summary>Of each text; narrow pictures have fewer columns.</summary>
    public int rows = 8, columns = 30;
    /// <summary>In pixels: around the text, over the other plate, and above it or below.</summary>
    public float margin = 16, overlap = 8, offset = 8;
    public Node left, right;
    public GroveDialogManager manager;

    /// <summary>0 is left, 1 is right; and how far both are there.</summary>
    float weight, weightTarget, weightVelocity, presence, presenceTarget, presenceVelocity;
    Side[] sides = [];

    public void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right) { }
    public void BeginDialog() => manager.StartConversation();
    public void FocusLeft() => weightTarget = 0;
    public void FocusRight() => weightTarget = 1;

    public void StartConversations(BaseConversation leftTalk, BaseConversation rightTalk)
    {
        sides = [Open(leftTalk, left, -1), Open(rightTalk, right, 1)];
        presenceTarget = 1;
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
        presenceTarget = 0;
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
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, acceleration, maxSpeed);
        presence = Maths.AccelerateTowards(presence, presenceTarget, ref presenceVelocity, acceleration, maxSpeed);
        foreach (var side in sides) Place(side);
        if (presence == 0 && presenceTarget == 0 && sides.Length > 0) node.Active = false;
    }

    void Place(Side side)
    {
        var area = side.talk.area;
        Fit(area);
        float shown = Math.Clamp(presence, 0, 1), turned = Math.Clamp(weight, 0, 1);
        var size = new Vector2(area.glyph.X * area.width, area.glyph.Y * (1 + (rows - 1) * shown)) + 2 * new Vector2(margin);

        // They part while they are shuffled; whoever is read stands higher.
        float apart = size.X / 2 - (0.5f * MathF.Cos(MathF.Tau * turned) + 0.5f) * overlap / 2;
        float up = Lerp.EaseInOut(-1, 1, turned) * offset / 2 * side.sign;
        float full = area.glyph.Y * rows + 2 * margin;
        float middle = view.Y * (height - MathF.Max(0, full / view.Y / 2 + air + height - 1));
        var at = new Vector2(MathF.Round(view.X / 2 + side.sign * apart), MathF.Round(middle + up));
        side.render.node.Position = new Vector3(at * frag, 0.1f);

        // The text hangs from the top.
        var corner = at + new Vector2(-size.X / 2 + margin, size.Y / 2 - margin) - new Vector2(0, area.size.Y * view.Y);
        side.talk.SetContentPosition(new Vector3(corner * frag, 0));
        Dress(side, size / 2, at, shown);
    }

    /// <summary>Both fit beside each other.</summary>
    void Fit(TextArea area)
    {
        int fitting = Math.Min(columns, (int)(view.X / 2 / area.glyph.X) - 4);
        var (width, lines) = (Math.Max(fitting, fewestColumns), rows);
        if (area.width == width && area.height == lines) return;
        (area.width, area.height) = (width, lines);
        area.reflow = true;
    }

    void Dress(Side side, Vector2 half, Vector2 at, float shown)
    {
        var (glow, plate) = (side.render.Materials[0], side.render.Materials[1]);
        float tip = (int)side.talk.area.glyph.X * 1.5f;
        float aside = side.who.Exists() ? Frame.GetOrCreate(side.who).GetViewportRect().Center.X * view.X - at.X : 0;
        plate.Set("_Extent", new Vector4(half, 0, 0));
        plate.Set("_Triangle", new Vector4(tip * shown, 0, Math.Clamp(aside, 2 * tip - half.X, half.X - 2 * tip), 0));
        glow.Set("_Scale", new Vector4(2 * half, 0, 0));
        plate.Set("_Color", Colour.White with { A = shown });
        glow.Set("_Color", Colour.White with { A = shown });
    }
}
