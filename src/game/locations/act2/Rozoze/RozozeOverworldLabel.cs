namespace Clv;

/// <summary>The name of what lies below, for scripts.</summary>
public class RozozeOverworldLabel : VexelBehavior
{
    public static RozozeOverworldLabel main;
    public string text = "";

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }

    public void ShowLabel(string t)
    {
        if (t != text) text = t;
    }

    public void HideLabel() => Subtitler.main.ClearAreaLabel();
}
