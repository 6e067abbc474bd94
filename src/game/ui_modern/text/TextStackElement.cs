namespace Clv.UI.Modern;

/// <summary>One text of a <see cref="TextStack"/>: a line that was said, an answer to choose, a button.</summary>
public class TextStackElement : Behaviour
{
    public Action onSelected = delegate { };
    public Action onActivated = delegate { };
    public TextStack textStack;
    public TextStackElement previousElement, nextElement;
    public TextLinkManager linkManager;
    public TextEffectManager effectManager;
    public Rectangle rectTransform;
    public DistanceText textMesh;
    public Button button;
    public int index;
    public float alpha;
    public bool isVisible, isInteractive, hasEffects;
    public int effectsMask;
    public float timeAdded, delayAppear;
    public string inputText, processedText;
    public bool linksDisabled, hideOnOverflow;

    public bool isFirst => index == 0;
    public bool isLast => index + 1 == textStack?.elements.Count;
    public bool hasLinks => linkManager != null;
    public float spaceBefore { get; set; }
    public float spaceAfter { get; set; }

    public void SetText(string text, float spaceAfter = -1, float spaceBefore = -1, bool expandOnly = false) { }
    public void Rebuild(bool forceMeshUpdate) { }
    public void SetEffectsEnabled(bool enabled, bool updateTextMesh) { }
    public void SetAlpha(float target, bool animate, float speed) { }
    public void SetInteractive(Action response) { }
    public void ClearInteractive() { }
    public void SetInteractiveState(bool state) { }
    public void QueueReflow(bool expandOnly) { }
    public void Reflow() { }
    public void UpdateMargin(bool forceReflow) { }
    public void UpdateVertexAlpha(float alpha) { }
    public bool UpdateVisibleFlag() => isVisible;
    public void UpdateElement() { }
    public static string GetPreviewString(string text) => text.Length > 16 ? text[..16] + "..." : text;
}
