namespace Clv;

/// <summary>Where the night shift waves.</summary>
public class ExchangeWaveTrigger : VexelBehavior
{
    public TextAsset waveBlocking;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || !GameStateManager.CheckCondition("!temp:skeletons-waved", false)) return;
        ExchangeDinghyFlashlight.main.TurnOn();
        BlockingManager.main.QueueScript(waveBlocking.text);
        myCollider.enabled = false;
        GameStateManager.SetGameVar("temp:skeletons-waved", true, true);
    }
}
