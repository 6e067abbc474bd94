/*
 * Cycles an object through three states: free, attached and resting. A touch of the pin may attach
 * it, which makes it a child of the pin until attachTime has run out. Update then returns it to
 * root and keeps its collider off for RestDuration, so that the pin can't pick it up again at
 * once.
 */
namespace Clv;

/// <summary>A small object on the dial, which the needle can carry along for some seconds.</summary>
public class CompassParticle : VexelBehavior
{
    const float RestDuration = 10;

    static Node root;
    public bool attached, resting;
    public float attachTime, timeout;

    protected override void Create()
    {
        if (!root.Exists()) root = node.Parent;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.name == "Pin") Attach();
    }

    public void Attach()
    {
        // About one touch in four attaches.
        if (attached || SharedRandom.Value > 0.25f) return;
        attached = true;
        attachTime = 1 + 9 * SharedRandom.Value;
        myCollider.enabled = false;
        node.SetParent(CompassHairpin.main.pin);
    }

    protected override void Update()
    {
        if (attached)
        {
            attachTime -= Clock.Delta;
            if (attachTime > 0) return;
            attached = false;
            node.SetParent(root);
            resting = true;
            timeout = RestDuration;
        }
        else if (resting)
        {
            timeout -= Clock.Delta;
            if (timeout > 0) return;
            resting = false;
            myCollider.enabled = true;
        }
    }
}
