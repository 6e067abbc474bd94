namespace Clv;

/// <summary>Ravida, on his way back to the boat.</summary>
public class PhoneRoomRavidaSwimming : VexelBehavior
{
    /// <summary>How much of the way a second, and how fast he strokes.</summary>
    public float speed = 0.1f, strokeSpeed = 1;
    public ClipPlayer ravidaAnimation;
    ClipState swimState;

    protected override void Create()
    {
        swimState = myAnimation.GetRequiredClip("SwimPath");
        ravidaAnimation.node.Active = false;
    }

    protected override void Update() => swimState.normalizedSpeed = speed;

    public void SwimAway()
    {
        ravidaAnimation.node.Active = true;
        ravidaAnimation["RavidaSwimming"].speed = strokeSpeed;
        swimState.normalizedTime = 0;
        myAnimation.Play("SwimPath");
    }
}

/// <summary>Drops, where somebody goes into the water.</summary>
public class PhoneRoomSplash : LineParticleSystem
{
    public void Splash(string name) => Splash(Stage.Find("/" + name) ?? throw new ArgumentException($"Nothing is called \"{name}\""));

    public void Splash(Node where)
    {
        node.Position = where.Position with { Y = 0 };
        Emit();
    }
}

/// <summary>A television that is on, as the wall opposite sees it.</summary>
public class PhoneRoomTvGlow : FlickeringScreen
{
    /// <summary>Each time that somebody is seen with it.</summary>
    protected override void OnEnabled()
    {
        tvOn = false;
        OnTvOn();
    }
}
