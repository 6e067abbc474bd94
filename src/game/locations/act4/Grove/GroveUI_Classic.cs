namespace Clv;

/// <summary>
/// The frame of two texts in the Classic style: two cards with a slanted cut between them. The focused card lies in front. When the focus moves, the cards part and close again.
/// The scene scales the frame by -1 in y, so y grows downwards here.
/// </summary>
[Order(60)]
public class GroveUI_Classic : VexelBehavior, IGroveWindows
{
    /// <summary>One of the two cards, and its renderers.</summary>
    sealed class Card(Node node, string name)
    {
        public readonly Node node = node, textAnchor = node.Find(name + "TextAnchor");
        public readonly Renderer box = Part(node, name + "Box"), split = Part(node, name + "Split"), arrow = Part(node, name + "Arrow");

        static Renderer Part(Node node, string name) => node.Find(name).Get<Renderer>();
    }

    /// <summary>Smallest space above the frame, and the y of its centre when it is small; both as fractions of the screen height.</summary>
    const float above = 0.05f, middle = 0.75f;
    /// <summary>Horizontal offset of the slanted cut, as a fraction of a card's height.</summary>
    const float lean = 0.1f;

    /// <summary>Size of each text, in glyphs.</summary>
    public int rows = 8, columns = 30;
    /// <summary>Padding of a text, overlap of the cards, how much higher the focused card lies, and arrow size. In pixels on a screen whose shorter side has 720 pixels; scaled up on larger ones.</summary>
    public float margin = 16, overlap = 8, offset = 8, arrow = 64;
    public Vector2 glyphSize = new(16, 31);
    public float acceleration = 4, maxSpeed = 4;
    /// <summary>The characters at which the arrows point.</summary>
    public Node left, right;
    public GroveDialogManager manager;

    /// <summary>The focused card: 0 is left, 1 is right.</summary>
    public float weight, weightTarget, weightVelocity;
    public float presence, presenceTarget, presenceVelocity, alpha;
    /// <summary>Positions of the arrows on their cards, 0 to 1 from left to right.</summary>
    public float leftArrowPos = 0.5f, rightArrowPos = 0.5f;
    public float leftArrowScale, leftArrowTarget, leftArrowVelocity, rightArrowScale, rightArrowTarget, rightArrowVelocity;
    public Vector3 leftOffset, rightOffset;
    /// <summary>Upper left corners of the texts.</summary>
    public Vector3 leftTextAnchor, rightTextAnchor;

    Renderer glow;
    Card leftCard, rightCard;
    ClassicGroveConversation[] talks = [];

    // ---- script methods

    public void Open() => presenceTarget = 1;
    public void Close() => presenceTarget = 0;
    public void Left() => weightTarget = 0;
    public void Right() => weightTarget = 1;
    public void Toggle() => weightTarget = Other(weightTarget);
    public void LeftArrowOn() => leftArrowTarget = 1;
    public void LeftArrowOff() => leftArrowTarget = 0;
    public void LeftArrowToggle() => leftArrowTarget = Other(leftArrowTarget);
    public void RightArrowOn() => rightArrowTarget = 1;
    public void RightArrowOff() => rightArrowTarget = 0;
    public void RightArrowToggle() => rightArrowTarget = Other(rightArrowTarget);

    static float Other(float target) => target > 0 ? 0 : 1;

    // ---- IGroveWindows

    public void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right) { }
    public void BeginDialog() => manager.StartConversation();

    public void StartConversations(BaseConversation left, BaseConversation right)
    {
        talks = [(ClassicGroveConversation)left, (ClassicGroveConversation)right];
        foreach (var talk in talks)
            ((GroveTextArea)talk.area).turn = toTheRight =>
            {
                if (toTheRight) manager.FocusRight();
                else manager.FocusLeft();
            };
        Open();
        manager.ScalingAdjustments();
    }

    public void FocusLeft()
    {
        Left();
        LeftArrowOn();
        RightArrowOff();
    }

    public void FocusRight()
    {
        Right();
        RightArrowOn();
        LeftArrowOff();
    }

    public void Cleanup()
    {
        Close();
        foreach (var talk in talks) StartCoroutine(talk.CleanUp());
        StartCoroutine(TimeUtils.Delay(() => node.Active = false, 2));
    }

    // ---- layout

    protected override void Create()
    {
        glow = Find("Aspect/Glow").Get<Renderer>();
        (leftCard, rightCard) = (new Card(Find("Aspect/Left"), "Left"), new Card(Find("Aspect/Right"), "Right"));
        (leftTextAnchor, rightTextAnchor) = (leftCard.textAnchor.Position, rightCard.textAnchor.Position);
    }

    protected override void Start() => PositionTopOffset();

    /// <summary>One of those pixels, as a fraction of the screen height.</summary>
    static float pixel => MathF.Max(Math.Min(View.width, View.height) / 720f, 1) / View.height;
    /// <summary>Size of a card for that many glyphs, in screen heights.</summary>
    public Vector2 Size(float columns, float rows) => glyphSize * new Vector2(columns, rows) / View.height + new Vector2(2 * margin * pixel);
    /// <summary>Distance from the centre of the screen to the outer end of a card, in screen heights.</summary>
    public float Reach(int columns, int rows) => Size(columns, rows).X + lean * Size(columns, rows).Y;

    /// <summary>Moves a high frame down to keep the space above it free.</summary>
    public void PositionTopOffset() =>
        node.Position = node.Position with { Y = middle - Math.Max(0, Size(columns, rows).Y / 2 + above + middle - 1) };

    protected override void Update()
    {
        Ease(ref weight, weightTarget, ref weightVelocity);
        Ease(ref presence, presenceTarget, ref presenceVelocity);
        Ease(ref leftArrowScale, leftArrowTarget, ref leftArrowVelocity);
        Ease(ref rightArrowScale, rightArrowTarget, ref rightArrowVelocity);
        leftArrowPos = Above(left, leftArrowPos, 0);
        rightArrowPos = Above(right, rightArrowPos, 0.5f);
        Place();
        Dress();
    }

    void Ease(ref float value, float target, ref float velocity) => value = Maths.AccelerateTowards(value, target, ref velocity, acceleration, maxSpeed);

    /// <summary>The arrow's position on a card for a character in that half of the screen.</summary>
    static float Above(Node who, float otherwise, float half) =>
        who.Exists() ? Math.Clamp((Frame.GetOrCreate(who).GetViewportRect().Center.X - half) * 2, 0, 1) : otherwise;

    void Place()
    {
        float w = Math.Clamp(weight, 0, 1);
        var size = Size(columns, 1 + (rows - 1) * Math.Clamp(presence, 0, 1));
        glow.node.LocalScale = new Vector3(size.X, 1, size.X / 2);

        float together = (0.5f * MathF.Cos(MathF.Tau * w) + 0.5f) * overlap / 2 * pixel - lean * size.Y;
        float higher = Lerp.EaseInOut(-1, 1, w) * offset / 2 * pixel, nearer = Lerp.EaseInOut(0.1f, -0.1f, w);
        leftOffset = new Vector3(together, higher, nearer);
        rightOffset = -leftOffset;
        (leftCard.node.LocalPosition, rightCard.node.LocalPosition) = (leftOffset, rightOffset);

        float far = size.X - arrow * pixel;
        Place(leftCard, size, leftArrowScale, float.Lerp(-far, -2 * arrow * pixel, leftArrowPos), margin * pixel - size.X);
        Place(rightCard, size, rightArrowScale, rightArrowPos * far, margin * pixel);
        (leftTextAnchor, rightTextAnchor) = (leftCard.textAnchor.Position, rightCard.textAnchor.Position);
    }

    void Place(Card card, Vector2 size, float arrowScale, float arrowAt, float textAt)
    {
        card.box.node.LocalScale = new Vector3(size, 1);
        card.split.node.LocalScale = new Vector3(size.Y);
        card.arrow.node.LocalScale = new Vector3(arrow * pixel * arrowScale * presence);
        card.arrow.node.LocalPosition = new Vector3(arrowAt, size.Y / 2, 0);
        card.textAnchor.LocalPosition = new Vector3(textAt, margin * pixel - size.Y / 2, 0);
    }

    void Dress()
    {
        float w = Math.Clamp(weight, 0, 1);
        alpha = Lerp.EaseInOut(0, 1, presence, 0, 0.5f);
        glow.material.Set("_Albedo", presence);
        // The card in the background is lit from the side on which the other one overlaps it.
        Dress(leftCard, Lerp.EaseInOut(0, 1, w, 0.5f, 0.5f) * alpha, Lerp.Linear(0, 1, leftArrowPos, 0.5f, 0.5f));
        Dress(rightCard, Lerp.EaseInOut(1, 0, w, 0, 0.5f) * alpha, Lerp.Linear(1, 0, rightArrowPos, 0, 0.5f));
    }

    void Dress(Card card, float light, float onArrow)
    {
        foreach (var part in new[] { card.box, card.split })
        {
            part.material.Set("_Albedo", light);
            part.material.Set("_Alpha", alpha);
        }
        card.arrow.material.Set("_Albedo", light * onArrow);
    }
}
