namespace Clv;

/// <summary>Opens the Classic window with the save slots.</summary>
public class SaveSlotSelection_Classic : Behaviour
{
    public SaveSlotSelection selector;
    public SaveWindow_Classic window;

    protected override void Start() => window.Open();
}
