/*
 * Behaves as a WaitingTruck, with its shake amplitude set to 0.01.
 */
namespace Clv;

public class MuseumTruck : WaitingTruck
{
    protected override float ShakeAmplitude => 0.01f;
}
