/*
 * Plays the end of the act as one coroutine, started by an event. It first suppresses actions and
 * input, and sends the farm's clock to endTime. The waits add up: the cave event comes after 3
 * seconds, Raverav's clip after 4, and the truck after 12.
 */
namespace Clv;

/// <summary>The end of the act: the barn becomes a cave, and the truck drives in.</summary>
public class VorozedFarmEnterClv : VexelBehavior
{
    /// <summary>Clock time of the last view.</summary>
    public float endTime;
    public ClipPlayer raveravTuningTv, truck;

    protected override void Start() => EventManager.AddEventListener("vorozed-farm-enter-clv", () => StartCoroutine(EnterClv()));

    IEnumerator<Wait> EnterClv()
    {
        Actor.suppressAll = true;
        EventManager.TriggerEvent("disable-input");
        VorozedFarm.main.SetTime(endTime);
        yield return Wait.Seconds(3);
        EventManager.TriggerEvent("vorozed-farm-tune-to-cave");
        yield return Wait.Seconds(1);
        RaveravLooksAtBackdrop();
        yield return Wait.Seconds(8);
        TruckEntersCave();
    }

    public void RaveravLooksAtBackdrop()
    {
        var stop = raveravTuningTv["VorozedFarmRaveravTuningTvStop"];
        stop.Layer = 10;
        // Begins at weight 0, so that Blend can bring the pose in over 0.2 seconds without a jump.
        stop.Time = stop.Weight = 0;
        stop.Enabled = true;
        raveravTuningTv.Blend(stop.Name, 1, 0.2f);
    }

    public void TruckEntersCave() => truck.PlayFrom("VorozedFarmTruckEnteringCave", 0.25f);
}
