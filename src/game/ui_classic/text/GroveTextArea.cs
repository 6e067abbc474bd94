namespace Clv;

/// <summary>One of two texts that are shown side by side. On the gamepad, left and right move the focus between them.</summary>
public class GroveTextArea : TextArea
{
    /// <summary>Moves the focus to the text on the right, or on the left if false. Set by the location.</summary>
    public Action<bool> focusSide = _ => { };

    protected override void Create()
    {
        base.Create();
        meta.group = "Grove";
        meta.Install();
        OnTextResize();
    }

    public override void OnGamepadSelect(Vector2 dir)
    {
        if (MathF.Abs(dir.X) > MathF.Abs(dir.Y)) focusSide(dir.X > 0);
        else base.OnGamepadSelect(dir);
    }

    /// <summary>Only one of the two texts may have a selection.</summary>
    public override void OnGamepadDefocus() => OnGamepadDisable();
}
