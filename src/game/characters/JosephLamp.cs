/*
 * Accepts calls to LampOn and LampOff, which both do nothing.
 */
namespace Clv;

public class JosephLamp : VexelBehavior
{
    public void LampOn() { }
    public void LampOff() { }
}
