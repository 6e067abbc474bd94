namespace Clv;

/// <summary>While the boat is here, she points at something by herself.</summary>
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
