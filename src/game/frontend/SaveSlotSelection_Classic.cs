namespace Clv;

/// <summary>Opens the window with the three pictures.</summary>
public class SaveSlotSelection_Classic : Behaviour
{
    public SaveSlotSelection selector;
    public SaveWindow_Classic window;

    protected override void Start() => window.Open();
}
