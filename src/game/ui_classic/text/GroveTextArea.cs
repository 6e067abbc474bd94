namespace Clv;

/// <summary>One of two texts that stand side by side: sideways the gamepad goes to the other one.</summary>
public class GroveTextArea : TextArea
{
    /// <summary>Set by the place that holds both: to the right, or to the left.</summary>
    public Action<bool> turn = _ => { };

    protected override void Create()
    {
        base.Create();
        meta.group = "Grove";
        meta.Install();
        OnTextResize();
    }

    public override void OnGamepadSelect(Vector2 dir)
    {
        if (MathF.Abs(dir.X) > MathF.Abs(dir.Y)) turn(dir.X > 0);
        else base.OnGamepadSelect(dir);
    }

    /// <summary>Only one of the two has something selected.</summary>
    public override void OnGamepadDefocus() => OnGamepadDisable();
}
