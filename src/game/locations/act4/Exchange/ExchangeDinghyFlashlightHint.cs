namespace Clv;

/// <summary>Points the flashlight at <see cref="target"/> when the boat enters this volume, until the boat leaves it or the player aims elsewhere.</summary>
public class ExchangeDinghyFlashlightHint : VexelBehavior
{
    public Node target;

    static ExchangeDinghyFlashlight Flashlight => ExchangeDinghyFlashlight.main;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") Flashlight.SetScriptedTarget(target);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && Flashlight.scriptedTarget == target && Flashlight.flashlightMode == ExchangeDinghyFlashlightMode.Scripted) Flashlight.ClearScriptedTarget();
    }
}
