namespace Clv;

/// <summary>Each reach of the river has a night of its own: the mist, the sky and the hills take its colour while one gets there.</summary>
public class RiverworldNight : VexelBehavior
{
    /// <summary>What the air is like during a part of the journey.</summary>
    public class Air
    {
        public string state = "";
        public Colour mist, light;
    }

    public List<Air> airs = [];
    /// <summary>What has the hills in it.</summary>
    public Node horizon;
    /// <summary>After so long, most of the last night is gone.</summary>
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
