namespace Clv.RadioClassic;

/// <summary>Base class of the controls in the Classic radio window.</summary>
public class RadioTrigger : Behaviour
{
    protected RadioWindow window;
    protected ScreenTrigger trigger;

    protected override void Create()
    {
        window = node.Parent.Parent.Get<RadioWindow>();
        trigger = Get<ScreenTrigger>();
    }
}

/// <summary>The power switch. Up is on.</summary>
public class RadioPower : RadioTrigger
{
    void OnPointerPress() => Radio.main.TogglePower();
    void OnTap() => Radio.main.TogglePower();
}

/// <summary>The band switch, with AM at the top and FM at the bottom.</summary>
public class RadioBand : RadioTrigger
{
    void OnPointerPress() => Radio.main.SwitchBand();
    void OnTap() => Radio.main.SwitchBand();
}

/// <summary>The frequency scale. The needle moves to where the player presses.</summary>
public class RadioScale : RadioTrigger
{
    void OnPointerDrag() => MoveNeedleToPointer();
    void OnTap() => MoveNeedleToPointer();

    void MoveNeedleToPointer()
    {
        float position = window.scale.PointToLocal(new Vector3(Pointer.position, 0)).X;
        Radio.main.frequency = Math.Clamp(0.5f * position + 0.5f, 0, 1);
    }
}
