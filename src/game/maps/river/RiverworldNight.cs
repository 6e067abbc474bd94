namespace Clv;

/// <summary>Changes the colours of fog, sky and hills gradually to those of the current section of the journey.</summary>
public class RiverworldNight : VexelBehavior
{
    /// <summary>Colours for one section of the journey.</summary>
    public class Air
    {
        public string state = "";
        public Colour mist, light;
    }

    public List<Air> airs = [];
    /// <summary>Node with the hills.</summary>
    public Node horizon;
    /// <summary>Time constant of the change, in seconds: about two thirds of it happen in this time.</summary>
    public float seconds = 14;

    Atmosphere atmosphere;
    Sky sky;
    Material hills;

    protected override void Start()
    {
        atmosphere = node.Get<Atmosphere>();
        sky = node.Get<Sky>();
        hills = horizon.Get<Renderer>().material;
        Breathe(1);
    }

    protected override void LateUpdate() => Breathe(1 - MathF.Exp(-Clock.Delta / seconds));

    void Breathe(float share)
    {
        if (airs.Find(air => air.state == RiverworldManager.main.state?.id) is not { } air) return;
        sky.horizon = atmosphere.fogColour = Colour.Mix(atmosphere.fogColour, air.mist, share);
        atmosphere.ambient = Colour.Mix(atmosphere.ambient, air.light, share);
        hills.Set("_Color", Colour.Mix(sky.zenith, sky.horizon, 0.8f));
    }
}
