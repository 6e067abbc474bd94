namespace Clv;

/// <summary>A television that is always on.</summary>
public class DistilleryTvFlicker : FlickeringScreen
{
    protected override void Start() => OnTvOn();
}
