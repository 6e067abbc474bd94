/*
 * Localizes a name and shows it on the subtitler's area label layer, until HideLabel clears that
 * layer.
 */
namespace Clv;

/// <summary>Shows the name of the symbol that the truck has reached.</summary>
public class UnderworldLabel : VexelBehavior
{
    [Singleton] public static UnderworldLabel main;
    public string text = "";

    protected override void Create()
    {
        Subtitler.main.SetSpeedForLayer(Subtitler.main.layer_area_label, 1);
    }

    public void ShowLabel(string us, string tid, bool immediate)
    {
        // Holds the localized name in its own case, as only the copy passed to the subtitler is
        // put in upper case.
        text = LocManager.main.Loc(us, tid);
        var subtitler = Subtitler.main;
        subtitler.ClearSound();
        subtitler.Set(LocUtility.ToUpper(text), subtitler.layer_area_label, float.PositiveInfinity, 0, immediate);
        subtitler.SetDebugLocData(us, tid);
    }

    public void HideLabel(bool immediate) => Subtitler.main.ClearAreaLabel(immediate);
}
