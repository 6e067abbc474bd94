namespace Clv;

/// <summary>Ravida, swimming back to the boat.</summary>
public class PhoneRoomRavidaSwimming : VexelBehavior
{
    /// <summary>Fraction of the path per second, and the playback speed of the swimming clip.</summary>
    public float speed = 0.1f, strokeSpeed = 1;
    public ClipPlayer ravidaAnimation;
    ClipState swimState;

    protected override void Create()
    {
        swimState = myAnimation.GetRequiredClip("SwimPath");
        ravidaAnimation.node.IsActive = false;
    }

    protected override void Update() => swimState.NormalizedSpeed = speed;

    public void SwimAway()
    {
        ravidaAnimation.node.IsActive = true;
        ravidaAnimation["RavidaSwimming"].Speed = strokeSpeed;
        swimState.NormalizedTime = 0;
        myAnimation.Play("SwimPath");
    }
}

/// <summary>Drops of water, where a character enters it.</summary>
public class PhoneRoomSplash : LineParticleSystem
{
    public void Splash(string name) => Splash(Stage.Find("/" + name) ?? throw new ArgumentException($"No node \"{name}\" for the splash"));

    public void Splash(Node target)
    {
        node.Position = target.Position with { Y = 0 };
        Emit();
    }
}

/// <summary>The glow of a television.</summary>
public class PhoneRoomTvGlow : FlickeringScreen
{
    /// <summary>Restarts the flickering each time the recipient becomes visible.</summary>
    protected override void OnEnabled()
    {
        tvOn = false;
        OnTvOn();
    }
}
