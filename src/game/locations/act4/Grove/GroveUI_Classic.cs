namespace Clv;

/// <summary>
/// The window of both texts in the Classic style: two cards with a slanted cut between them. The focused card lies in front. When the focus moves, the cards part and close again.
/// The scene scales the window by -1 in y, so local y grows downwards.
/// </summary>
[Order(60)]
public class GroveUI_Classic : VexelBehavior, IGroveWindows
{
    /// <summary>One of the two cards, and its renderers.</summary>
    sealed class Card(Node node, string name)
    {
        public readonly Node Node = node, TextAnchor = node.Find(name + "TextAnchor");
        public readonly Renderer Box = FindPart(node, name + "Box"), Split = FindPart(node, name + "Split"), Arrow = FindPart(node, name + "Arrow");

        static Renderer FindPart(Node node, string name) => node.Find(name).Get<Renderer>();
    }

    /// <summary>Smallest space above the window, and the height of a small window's centre above the lower edge; both as fractions of the screen height.</summary>
    const float TopMargin = 0.05f, DefaultCentreY = 0.75f;
    /// <summary>Horizontal offset of the slanted cut, as a fraction of a card's height.</summary>
    const float SplitSlant = 0.1f;

    /// <summary>Size of each text, in glyphs.</summary>
    public int rows = 8, columns = 30;
    /// <summary>Padding of a text, overlap of the cards, how much higher the focused card lies, and arrow size. In pixels on a screen whose shorter side has 720 pixels; scaled up on larger ones.</summary>
    public float margin = 16, overlap = 8, offset = 8, arrow = 64;
    public Vector2 glyphSize = new(16, 31);
    public float acceleration = 4, maxSpeed = 4;
    /// <summary>The characters at which the arrows point.</summary>
    public Node left, right;
    public GroveDialogManager manager;

    /// <summary>From 0 (the left card has the focus) to 1 (the right one), and the speed at which this changes.</summary>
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
    ClassicGroveConversation[] conversations = [];

    // ---- script methods

    public void Open() => presenceTarget = 1;
    public void Close() => presenceTarget = 0;
    public void Left() => weightTarget = 0;
    public void Right() => weightTarget = 1;
    public void Toggle() => weightTarget = Invert(weightTarget);
    public void LeftArrowOn() => leftArrowTarget = 1;
    public void LeftArrowOff() => leftArrowTarget = 0;
    public void LeftArrowToggle() => leftArrowTarget = Invert(leftArrowTarget);
    public void RightArrowOn() => rightArrowTarget = 1;
    public void RightArrowOff() => rightArrowTarget = 0;
    public void RightArrowToggle() => rightArrowTarget = Invert(rightArrowTarget);

    static float Invert(float target) => target > 0 ? 0 : 1;

    // ---- IGroveWindows

    public void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right) { }
    public void BeginDialog() => manager.StartConversation();

    public void StartConversations(BaseConversation left, BaseConversation right)
    {
        conversations = [(ClassicGroveConversation)left, (ClassicGroveConversation)right];
        foreach (var conversation in conversations)
            ((GroveTextArea)conversation.area).focusSide = focusRight =>
            {
                if (focusRight) manager.FocusRight();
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

    public void CleanUp()
    {
        Close();
        foreach (var conversation in conversations) StartCoroutine(conversation.CleanUp());
        StartCoroutine(TimeUtils.Delay(() => node.IsActive = false, 2));
    }

    // ---- layout

    protected override void Create()
    {
        glow = Find("Aspect/Glow").Get<Renderer>();
        (leftCard, rightCard) = (new Card(Find("Aspect/Left"), "Left"), new Card(Find("Aspect/Right"), "Right"));
        (leftTextAnchor, rightTextAnchor) = (leftCard.TextAnchor.Position, rightCard.TextAnchor.Position);
    }

    protected override void Start() => PositionTopOffset();

    /// <summary>Size of one of the pixels in which <see cref="margin"/> is given, as a fraction of the screen height.</summary>
    static float PixelSize => MathF.Max(Math.Min(View.width, View.height) / 720f, 1) / View.height;
    /// <summary>Returns the size of a card for that many glyphs, in screen heights.</summary>
    public Vector2 GetCardSize(float columns, float rows) => glyphSize * new Vector2(columns, rows) / View.height + new Vector2(2 * margin * PixelSize);
    /// <summary>Returns the distance from the centre of the screen to the outer end of a card, in screen heights.</summary>
    public float GetCardReach(int columns, int rows) => GetCardSize(columns, rows).X + SplitSlant * GetCardSize(columns, rows).Y;

    /// <summary>Moves a tall window down, so that some space above it stays free.</summary>
    public void PositionTopOffset() =>
        node.Position = node.Position with { Y = DefaultCentreY - Math.Max(0, GetCardSize(columns, rows).Y / 2 + TopMargin + DefaultCentreY - 1) };

    protected override void Update()
    {
        Ease(ref weight, weightTarget, ref weightVelocity);
        Ease(ref presence, presenceTarget, ref presenceVelocity);
        Ease(ref leftArrowScale, leftArrowTarget, ref leftArrowVelocity);
        Ease(ref rightArrowScale, rightArrowTarget, ref rightArrowVelocity);
        leftArrowPos = GetArrowPosition(left, leftArrowPos, 0);
        rightArrowPos = GetArrowPosition(right, rightArrowPos, 0.5f);
        UpdateLayout();
        UpdateMaterials();
    }

    void Ease(ref float value, float target, ref float velocity) => value = Maths.AccelerateTowards(value, target, ref velocity, acceleration, maxSpeed);

    /// <summary>Returns the arrow's position on a card for a character in that half of the screen.</summary>
    static float GetArrowPosition(Node target, float fallback, float halfStart) =>
        target.Exists() ? Math.Clamp((Frame.GetOrCreate(target).GetViewportRect().Centre.X - halfStart) * 2, 0, 1) : fallback;

    void UpdateLayout()
    {
        float w = Math.Clamp(weight, 0, 1);
        var size = GetCardSize(columns, 1 + (rows - 1) * Math.Clamp(presence, 0, 1));
        glow.node.LocalScale = new Vector3(size.X, 1, size.X / 2);

        float horizontalOffset = (0.5f * MathF.Cos(MathF.Tau * w) + 0.5f) * overlap / 2 * PixelSize - SplitSlant * size.Y;
        float verticalOffset = Lerp.EaseInOut(-1, 1, w) * offset / 2 * PixelSize, depthOffset = Lerp.EaseInOut(0.1f, -0.1f, w);
        leftOffset = new Vector3(horizontalOffset, verticalOffset, depthOffset);
        rightOffset = -leftOffset;
        (leftCard.Node.LocalPosition, rightCard.Node.LocalPosition) = (leftOffset, rightOffset);

        float maxArrowX = size.X - arrow * PixelSize;
        UpdateCardLayout(leftCard, size, leftArrowScale, float.Lerp(-maxArrowX, -2 * arrow * PixelSize, leftArrowPos), margin * PixelSize - size.X);
        UpdateCardLayout(rightCard, size, rightArrowScale, rightArrowPos * maxArrowX, margin * PixelSize);
        (leftTextAnchor, rightTextAnchor) = (leftCard.TextAnchor.Position, rightCard.TextAnchor.Position);
    }

    void UpdateCardLayout(Card card, Vector2 size, float arrowScale, float arrowX, float textX)
    {
        card.Box.node.LocalScale = new Vector3(size, 1);
        card.Split.node.LocalScale = new Vector3(size.Y);
        card.Arrow.node.LocalScale = new Vector3(arrow * PixelSize * arrowScale * presence);
        card.Arrow.node.LocalPosition = new Vector3(arrowX, size.Y / 2, 0);
        card.TextAnchor.LocalPosition = new Vector3(textX, margin * PixelSize - size.Y / 2, 0);
    }

    void UpdateMaterials()
    {
        float w = Math.Clamp(weight, 0, 1);
        alpha = Lerp.EaseInOut(0, 1, presence, 0, 0.5f);
        glow.material.Set("_Albedo", presence);
        // The card in the background is lit from the side on which the focused card overlaps it.
        UpdateCardMaterials(leftCard, Lerp.EaseInOut(0, 1, w, 0.5f, 0.5f) * alpha, Lerp.Linear(0, 1, leftArrowPos, 0.5f, 0.5f));
        UpdateCardMaterials(rightCard, Lerp.EaseInOut(1, 0, w, 0, 0.5f) * alpha, Lerp.Linear(1, 0, rightArrowPos, 0, 0.5f));
    }

    void UpdateCardMaterials(Card card, float brightness, float arrowBrightness)
    {
        foreach (var renderer in new[] { card.Box, card.Split })
        {
            renderer.material.Set("_Albedo", brightness);
            renderer.material.Set("_Alpha", alpha);
        }
        card.Arrow.material.Set("_Albedo", brightness * arrowBrightness);
    }
}
