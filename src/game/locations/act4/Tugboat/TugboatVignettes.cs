namespace Clv;

public class Vignette
{
    public string name;
    /// <summary>The script that plays this vignette. May be null.</summary>
    public TextAsset blocking;
}

/// <summary>Starts the vignette, one of four evenings on board, that the story has reached.</summary>
public class TugboatVignettes : VexelBehavior
{
    const string DefaultVignette = "Opening";

    [Singleton] public static TugboatVignettes main;

    public List<Vignette> vignettes = [];
    /// <summary>For debugging: starts this vignette regardless of the story.</summary>
    public string debugVignette = "";
    public Vignette vignette;
    public readonly Dictionary<string, Vignette> vignetteByName = [];

    protected override void Create()
    {
        foreach (var v in vignettes) vignetteByName.Add(v.name, v);
    }

    protected override void Start()
    {
        GameStateManager.SetGameVar("temp:tugboat-side", "any", true);
        string name = GameStateManager.GetGameVar("tugboat-vignette").ToString();
        if (DebugManager.Debug && debugVignette != "") name = debugVignette;
        // Fall back to the first vignette.
        if (!vignetteByName.TryGetValue(name, out vignette))
        {
            Log.Error("tugboat vignette not found: " + name);
            vignette = vignetteByName[DefaultVignette];
            GameStateManager.SetGameVar("tugboat-vignette", DefaultVignette, true);
        }
        if (vignette.blocking != null) BlockingManager.main.QueueScript(vignette.blocking.Text);
    }
}
