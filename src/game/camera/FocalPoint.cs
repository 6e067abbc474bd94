namespace Clv;

/// <summary>What a window leaves in view: a fixed part of the screen, or something in the scene.</summary>
public class FocalPoint
{
    public Vector2 position, size;
    public Node target;
    public Vector2 targetPadding;
    public bool useFallbacks = true;
    public List<Node> fallbacks = [];
    public Node selectedTarget, fallbackTarget;
    public Frame targetFrame;
    public Rect targetRect;
    public bool reloadTarget = true;

    public bool usingTarget => selectedTarget.Exists();
    public void Update() { }
    public void MarkTargetDirty() => reloadTarget = true;
    public Node FindFallbackTarget() => null;
    public Rect GetViewportRect() => default;
    public Rect GetCanvasRect() => default;
    public Vector2 GetViewportDirection(Vector2 bias) => bias;
    public bool IsIdentity() => position == default && size == default && !target.Exists();
    public FocalPoint Copy() => new();
}
