/*
 * Accepts calls to WithWalkman and WithoutWalkman, which both do nothing.
 */
namespace Clv;

public class DuvoWithHeadphones : VexelBehavior
{
    public void WithWalkman() { }
    public void WithoutWalkman() { }
}
