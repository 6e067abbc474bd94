namespace Clv;

public class DistilleryTvFlicker : FlickeringScreen
{
    protected override void Start() => OnTvOn();
}
