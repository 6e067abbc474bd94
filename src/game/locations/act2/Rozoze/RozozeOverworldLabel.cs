namespace Clv;

/// <summary>The name of the area below, for scripts.</summary>
public class RozozeOverworldLabel : VexelBehavior
{
    [Singleton] public static RozozeOverworldLabel main;
    public string text = "";

    public void ShowLabel(string t)
    {
        if (t != text) text = t;
    }

    public void HideLabel() => Subtitler.main.ClearAreaLabel();
}
