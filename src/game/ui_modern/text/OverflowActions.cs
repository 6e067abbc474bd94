namespace Clv.UI.Modern;

/// <summary>Two areas to press, at the upper and lower edge of a view whose text extends beyond it.</summary>
public class OverflowActions : Behaviour
{
    public Action onActionAbove = delegate { };
    public Action onActionBelow = delegate { };
    public Rectangle rectTransformAbove, rectTransformBelow;
    public bool initialized;

    protected override void Create() => Init();

    public void Init()
    {
        if (initialized) return;
        initialized = true;
        rectTransformAbove = Find("Above").Get<Rectangle>();
        rectTransformBelow = Find("Below").Get<Rectangle>();
    }

    public void OnPointerClick_Above() => onActionAbove();
    public void OnPointerClick_Below() => onActionBelow();
}

/// <summary>Tells the parent node which area was pressed.</summary>
public class OverflowTap : Behaviour, ICanvasClick
{
    void ICanvasClick.CanvasClick(CanvasPointer pointer) => node.Parent.Send("OnPointerClick_" + name);
}
