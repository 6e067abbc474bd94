namespace Clv;

/// <summary>Turns the flashlight on, and runs the script in which the night shift waves, once.</summary>
public class ExchangeWaveTrigger : VexelBehavior
{
    public TextAsset waveBlocking;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || !GameStateManager.CheckCondition("!temp:skeletons-waved", false)) return;
        ExchangeDinghyFlashlight.main.TurnOn();
        BlockingManager.main.QueueScript(waveBlocking.Text);
        myCollider.enabled = false;
        GameStateManager.SetGameVar("temp:skeletons-waved", true, true);
    }
}
