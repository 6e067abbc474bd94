namespace Clv;

/// <summary>A hard hat on a character's head. It can press the hair down.</summary>
public class DistilleryHardhat : VexelBehavior
{
    /// <summary>Whether the characters are wearing their hard hats.</summary>
    public static bool wearingThem;

    public Node hatHair;
    public Vector3 hatHairScale = Vector3.One;
    public bool putThemOn, tookThemOff;
    Vector3 initialHairScale;
    Renderer[] renderers;

    protected override void Create()
    {
        renderers = [.. node.GetAllInChildren<Renderer>()];
        if (hatHair.Exists()) initialHairScale = hatHair.LocalScale;
    }

    protected override void Start()
    {
        bool isWorn = GameStateManager.CheckCondition("distillery-saw-storage+!distillery-returned-hardhats", false);
        SetWorn(isWorn);
        putThemOn = isWorn;
        EventManager.AddEventListener("put-on-hardhats", PutOn);
        EventManager.AddEventListener("take-off-hardhats", TakeOff);
    }

    void PutOn()
    {
        if (putThemOn) return;
        putThemOn = true;
        SetWorn(true);
    }

    void TakeOff()
    {
        if (tookThemOff) return;
        tookThemOff = true;
        SetWorn(false);
    }

    void SetWorn(bool isWorn)
    {
        wearingThem = isWorn;
        foreach (var renderer in renderers) renderer.enabled = isWorn;
        // No clip animates the hair, so its scale needs to be set only once.
        if (hatHair.Exists()) hatHair.LocalScale = isWorn ? initialHairScale * hatHairScale : initialHairScale;
    }
}
