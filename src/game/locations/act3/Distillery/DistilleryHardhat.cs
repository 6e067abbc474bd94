namespace Clv;

/// <summary>A hard hat on a character's head. It presses the hair down.</summary>
public class DistilleryHardhat : VexelBehavior
{
    /// <summary>Whether the visitors are wearing their hard hats.</summary>
    public static bool wearingThem;

    public Node hatHair;
    public Vector3 hatHairScale = Vector3.One;
    public bool putThemOn, tookThemOff;
    Vector3 hairAsItGrew;
    Renderer[] parts;

    protected override void Create()
    {
        parts = [.. node.GetAllInChildren<Renderer>()];
        if (hatHair.Exists()) hairAsItGrew = hatHair.LocalScale;
    }

    protected override void Start()
    {
        bool worn = GameStateManager.CheckCondition("distillery-saw-storage+!distillery-returned-hardhats", false);
        Wear(worn);
        putThemOn = worn;
        EventManager.AddEventListener("put-on-hardhats", PutOn);
        EventManager.AddEventListener("take-off-hardhats", TakeOff);
    }

    void PutOn()
    {
        if (putThemOn) return;
        putThemOn = true;
        Wear(true);
    }

    void TakeOff()
    {
        if (tookThemOff) return;
        tookThemOff = true;
        Wear(false);
    }

    void Wear(bool worn)
    {
        wearingThem = worn;
        foreach (var part in parts) part.enabled = worn;
        // No clip animates the hair, so its scale needs to be set only once.
        if (hatHair.Exists()) hatHair.LocalScale = worn ? hairAsItGrew * hatHairScale : hairAsItGrew;
    }
}
