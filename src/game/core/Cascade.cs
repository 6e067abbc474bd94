// Waits for its owner.
namespace Clv;

public class Cascade : VexelBehavior
{
    public List<Cascade> incoming = [];
    protected override void Update() => Send("CascadeUpdate");
    protected override void LateUpdate() => Send("CascadeLateUpdate");
}
