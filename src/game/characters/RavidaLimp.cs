/*
 * Accepts calls to EnableLimp and DisableLimp, which both do nothing.
 */
namespace Clv;

public class RavidaLimp : VexelBehavior
{
    public void EnableLimp() { }
    public void DisableLimp() { }
}
