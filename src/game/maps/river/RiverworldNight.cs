namespace Clv;

/// <summary>Changes the colours of fog, sky and hills gradually to those of the current section of the journey.</summary>
public class RiverworldNight : VexelBehavior
{
    /// <summary>Colours for one section of the journey.</summary>
    public class SectionColours
    {
        public string state = "";
        public Colour fogColour, ambientColour;
    }

    public List<SectionColours> sectionColours = [];
    /// <summary>Node with the hills.</summary>
    public Node horizon;
    /// <summary>Time constant of the change, in seconds: about two thirds of it happen in this time.</summary>
    public float timeConstant = 14;

    Atmosphere atmosphere;
    Sky sky;
    Material hills;

    protected override void Start()
    {
        atmosphere = node.Get<Atmosphere>();
        sky = node.Get<Sky>();
        hills = horizon.Get<Renderer>().material;
        ApplyColours(1);
    }

    protected override void LateUpdate() => ApplyColours(1 - MathF.Exp(-Clock.Delta / timeConstant));

    void ApplyColours(float weight)
    {
        if (sectionColours.Find(colours => colours.state == RiverworldManager.main.state?.id) is not { } colours) return;
        sky.horizon = atmosphere.fogColour = Colour.Mix(atmosphere.fogColour, colours.fogColour, weight);
        atmosphere.ambient = Colour.Mix(atmosphere.ambient, colours.ambientColour, weight);
        hills.Set("_Color", Colour.Mix(sky.zenith, sky.horizon, 0.8f));
    }
}
