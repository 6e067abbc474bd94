namespace Clv;

public class MuseumTruck : WaitingTruck
{
    protected override float Shake => 0.01f;
}
