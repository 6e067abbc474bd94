namespace Clv;

/// <summary>A television that nobody has switched off.</summary>
public class DistilleryTvFlicker : FlickeringScreen
{
    protected override void Start() => OnTvOn();
}
