namespace Clv.RadioClassic;

/// <summary>A part of the radio that can be touched.</summary>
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

/// <summary>A lever: up is on.</summary>
public class RadioPower : RadioTrigger
{
    void OnPointerPress() => Radio.main.TogglePower();
    void OnTap() => Radio.main.TogglePower();
}

/// <summary>Between AM, above, and FM, below.</summary>
public class RadioBand : RadioTrigger
{
    void OnPointerPress() => Radio.main.SwitchBand();
    void OnTap() => Radio.main.SwitchBand();
}

/// <summary>The figures: the needle goes where one points.</summary>
public class RadioScale : RadioTrigger
{
    void OnPointerDrag() => Point();
    void OnTap() => Point();

    void Point()
    {
        float place = window.scale.PointToLocal(new Vector3(Pointer.position, 0)).X;
        Radio.main.frequency = Math.Clamp(0.5f * place + 0.5f, 0, 1);
    }
}
