/*
 * Holds one text with its mesh, its place in the column and optional links, effects or a button.
 * SetText turns the raw input into the displayed text, rebuilds the mesh, binds or drops the
 * managers for links and effects, and queues a reflow in the stack. Reflow derives the position
 * from the previous element, so elements have to be placed from top to bottom. Hovering and clicks
 * are reported to the stack and to the element's own actions. The stack assigns textStack before
 * the first text and clears it on removal, after which pointer events are ignored.
 */
namespace Clv.UI.Modern;

/// <summary>One text of a <see cref="TextStack"/>: a line, an option or a button.</summary>
public partial class TextStackElement : Behaviour, ICanvasEnter, ICanvasClick, ICanvasDown, ICanvasUp
{
    const int PreviewLength = 16, BoldSteps = 2;

    public Action onSelected = delegate { };
    public Action onActivated = delegate { };
    public TextStack textStack;
    public TextStackElement previousElement, nextElement;
    /// <summary>Null if the text has no links, and after they have been removed.</summary>
    public TextLinkManager linkManager;
    /// <summary>Null unless the text has effects.</summary>
    public TextEffectManager effectManager;
    public Rectangle rectTransform;
    public SdfText textMesh;
    public Button button;
    public int index;
    /// <summary>Negative while the element waits for its turn to appear.</summary>
    public float alpha;
    public bool isVisible, isInteractive, hasEffects;
    public int effectsMask;
    public double timeAdded;
    public float delayAppear;
    public string inputText, processedText;
    /// <summary>Space before the text in y and after it in w, in lines.</summary>
    public Vector4 marginFactor;
    public bool linksDisabled;
    /// <summary>Whether the element is hidden while it is the last one and there is more text below the view.</summary>
    public bool hideOnOverflow;

    public bool isFirst => index == 0;
    /// <summary>
    /// Still false while AddElement sets up a new element, because index is assigned before the
    /// element joins the list.
    /// </summary>
    public bool isLast => index + 1 == textStack.elements.Count;
    public bool hasLinks => linkManager != null;
    public float Height => rectTransform.Size.Y;
    /// <summary>Measured downwards from the top of the content.</summary>
    public float Top => -node.LocalPosition.Y;
    public float Bottom => Top + Height;

    /// <summary>
    /// Setting it moves this element and those below at once, whereas SetText only queues the
    /// reflow.
    /// </summary>
    public float spaceBefore
    {
        get => marginFactor.Y;
        set
        {
            marginFactor.Y = value;
            UpdateMargin(true);
        }
    }

    public float spaceAfter
    {
        get => marginFactor.W;
        set
        {
            marginFactor.W = value;
            UpdateMargin(true);
        }
    }

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        textMesh = Get<SdfText>();
    }

    // ---- text

    /// <summary>Negative spaces leave the current ones unchanged.</summary>
    public void SetText(string text, float spaceAfter = -1, float spaceBefore = -1, bool expandOnly = false)
    {
        inputText = text;
        processedText = ProcessInputText();
        hasEffects = TextEffectUtility.HasEffects(inputText);
        SetEffectsEnabled(TextEffectSettings.effectsEnabled, false);
        textMesh.text = processedText;
        if (spaceAfter >= 0) marginFactor.W = spaceAfter;
        if (spaceBefore >= 0) marginFactor.Y = spaceBefore;
        UpdateMargin(false);
        // The links and the effect mask are read from the finished mesh, so it must be built
        // before the managers are bound.
        textMesh.Rebuild();
        BindLinkManager();
        BindEffectManager();
        node.name = GetPreviewString(text);
        QueueReflow(expandOnly);
    }

    string ProcessInputText() => TextMeshUtility.ConvertBoldTagToWeight(inputText, textMesh.weight, BoldSteps);

    /// <summary>Applies the stack's current font, size and weight.</summary>
    public void Rebuild(bool forceMeshUpdate)
    {
        textMesh.font = textStack.fontAsset;
        textMesh.size = textStack.fontSize;
        textMesh.weight = textStack.fontWeight;
        // Starts again from the raw text, because its conversion depends on the weight and font
        // just set. The default spaces keep the current margins.
        SetText(inputText);
        if (forceMeshUpdate) textMesh.Rebuild();
    }

    public void SetEffectsEnabled(bool enabled, bool updateTextMesh)
    {
        if (!hasEffects) return;
        // Starts from inputText rather than processedText, whose tags are already converted, so
        // effects can be switched in both directions.
        string text = ProcessInputText();
        processedText = enabled ? TextEffectUtility.ConvertTags(text, textMesh.font.Name) : TextEffectUtility.ConvertTagsToDisabled(text);
        if (!updateTextMesh) return;
        textMesh.text = processedText;
        textMesh.Rebuild();
    }

    /// <summary>
    /// A text of 20 characters becomes its first 16 and three dots; one of 16 or fewer stays whole.
    /// </summary>
    public static string GetPreviewString(string text) => text.Length > PreviewLength ? text[..PreviewLength] + "..." : text;

    // ---- layout

    public void QueueReflow(bool expandOnly) => textStack?.QueueReflow(index, expandOnly, false);

    public void UpdateMargin(bool forceReflow)
    {
        if (textStack == null) return;
        // With a line height of 20, a spacing of 1 and a factor of 0.5, the margin is 10.
        float line = textStack.lineHeight * LocManager.main.activeLanguage.modernDialogSpacing;
        textMesh.margin = new Vector4(textStack.padding.X, line * marginFactor.Y, textStack.padding.Z, line * marginFactor.W);
        if (!forceReflow) return;
        Reflow();
        if (!isLast) textStack.ForceReflow(index + 1, false, false);
    }

    /// <summary>Updates the height of the element and places it below the previous one.</summary>
    public void Reflow()
    {
        // While a removed element closes its gap, the shrinking height wins, so a reflow for
        // another reason does not bring back the full height.
        rectTransform.sizeDelta = new Vector2(0, useOverrideHeight ? overrideHeight : textMesh.GetPreferredSize().Y);
        // The previous element must already be placed. If its bottom is at 120, the local Y
        // becomes -120, because Top counts downwards.
        float top = previousElement?.Bottom ?? 0;
        if (isFirst) top += textStack.padding.Y;
        node.LocalPosition = new Vector3(0, -top, 0);
    }

    public bool UpdateVisibleFlag()
    {
        float top = Top - textStack.GetScrollPosition(), height = Height;
        // Allows one element height below the view: with a height of 20 in a view of 300, a top
        // from -20 to 320 counts, so the element is flagged before it scrolls in.
        return isVisible = top + height >= 0 && top <= textStack.viewSize.Y + height;
    }

    // ---- interaction

    void BindLinkManager()
    {
        // An existing manager is kept if the new text has links too. linksDisabled prevents a new
        // one after ClearInteractive.
        bool containsLinks = textMesh.Layout.Links.Count > 0;
        if (!linksDisabled && containsLinks && linkManager == null)
        {
            isInteractive = true;
            linkManager = new TextLinkManager(textMesh, id => textStack.onLinkSelected(this, id), id => textStack.onLinkActivated(this, id), textStack.scaledColorChangeDuration);
            RegisterInteractive();
        }
        else if (!containsLinks && linkManager != null)
        {
            linkManager = null;
            UnregisterInteractive();
            isInteractive = false;
        }
    }

    void BindEffectManager()
    {
        if (hasEffects)
        {
            effectManager ??= new TextEffectManager(textMesh);
            effectsMask = TextEffectUtility.GetEffectMaskFromTextMesh(textMesh);
            return;
        }
        effectManager?.Unbind();
        effectManager = null;
    }

    /// <summary>Makes the whole element a button.</summary>
    public void SetInteractive(Action response)
    {
        if (!button.Exists())
        {
            isInteractive = true;
            button = (Button)node.Add(new Button
            {
                normal = ColorTheme.option, hovered = ColorTheme.focus, pressed = ColorTheme.pressed, disabled = ColorTheme.option,
                fadeDuration = textStack.scaledColorChangeDuration, target = textMesh,
            });
        }
        // Runs for an existing button too, so a further call adds a response and does not replace
        // the earlier ones.
        button.Clicked += response;
        RegisterInteractive();
    }

    /// <summary>Removes the button immediately. Links fade to the colour of plain text first.</summary>
    public void ClearInteractive()
    {
        isInteractive = false;
        button.OrNull()?.Destroy();
        button = null;
        if (linkManager != null)
        {
            linkManager.SetActive(false, false);
            markRemoveLinks = linksDisabled = true;
            // The manager lives on for twice its colour duration, 0.2 seconds by default, until
            // UpdateRemoveLinks drops it. The element itself stops reacting at once, through
            // isInteractive.
            removeLinksTimeout = textStack.scaledColorChangeDuration * 2;
            RegisterUpdate(false);
        }
        UnregisterInteractive();
    }

    public void SetInteractiveState(bool state)
    {
        isInteractive = state;
        if (button.Exists()) button.interactable = state;
        if (linkManager != null) linkManager.isInteractive = state;
    }

    public void RegisterInteractive()
    {
        // Links and a button may both register the element; keeping one entry lets a single Remove
        // suffice.
        if (!textStack.elementsInteractive.Contains(this)) textStack.elementsInteractive.Add(this);
    }

    public void UnregisterInteractive() => textStack.elementsInteractive.Remove(this);

    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        if (!isInteractive || textStack == null) return;
        textStack.onElementSelected(this);
        onSelected();
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer)
    {
        // Choosing an option may end the conversation, which removes this element.
        var stack = textStack;
        if (stack == null) return;
        if (isInteractive)
        {
            stack.onElementActivated(this);
            onActivated();
        }
        // Reached for plain texts too, and even if a handler above has removed the element, whose
        // textStack is null by then.
        stack.onElementClick(this);
        stack.OnPointerClick();
    }

    void ICanvasDown.CanvasDown(CanvasPointer pointer) => textStack?.OnPointerDown();
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => textStack?.OnPointerUp();
}
