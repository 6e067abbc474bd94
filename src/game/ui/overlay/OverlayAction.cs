namespace Clv.UI;

/// <summary>A button with one symbol. Pressing it calls <see cref="actionHandlers"/> and every <see cref="IOverlayActionHandler"/> on its node.</summary>
public class OverlayAction : OverlayElement, IOverlayInteractive
{
    public string symbolName;
    /// <summary>The gamepad selects the highest priority automatically. The default, for buttons that are always present, waits until the player selects the button.</summary>
    public float inputPriority = Selectable.ManualOnly;
    public Action actionHandlers = () => { };
    IOverlayElement subElement;

    public override void Init()
    {
        subElement = UIManager.main.CreateOverlayAction(this);
        subElement.Init();
    }

    public override Vector2 GetNormalizedSize() => subElement.GetNormalizedSize();
    public override void SetNormalizedPosition(Vector2 point) => subElement.SetNormalizedPosition(point);
    public override void SetAlpha(float alpha) => subElement.SetAlpha(alpha);
    public void SetInteractiveState(bool state) => ((IOverlayInteractive)subElement).SetInteractiveState(state && isAvailable);
    public void Show() => isEnabled = true;
    public void Hide() => isEnabled = false;

    public override void UpdateState(bool immediate)
    {
        base.UpdateState(immediate);
        SetInteractiveState(manager.isInteractive);
    }

    public virtual void InvokeActionHandlers()
    {
        actionHandlers();
        foreach (var handler in node.GetAll<IOverlayActionHandler>()) handler.InvokeOverlayAction();
    }
}
