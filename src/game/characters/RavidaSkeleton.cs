/*
 * Adds no state or behaviour of its own to VexelBehavior.
 */
namespace Clv;

public class RavidaSkeleton : VexelBehavior
{
}
