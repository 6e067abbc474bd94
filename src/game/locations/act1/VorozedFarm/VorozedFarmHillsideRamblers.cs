namespace Clv;

/// <summary>The band: there from the moment at which the Weaver is not, until somebody has driven away from it.</summary>
public class VorozedFarmHillsideRamblers : VexelBehavior
{
    /// <summary>From then on the view stays up the hill.</summary>
    const float AfterTheSong = 0.16667f;

    /// <summary>Who stood in this place before.</summary>
    public Node foregroundFigure;
    /// <summary>On a hinge, like scenery.</summary>
    public Node band;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition(VorozedFarm.BandPending, false)) Activate();
        else Deactivate();
        EventManager.AddEventListener("leaving-area", () =>
        {
            if (GameStateManager.CheckCondition(VorozedFarm.BandPending, false)) GameStateManager.SetGameVar("vorozed-farm-seen-band", true);
        });
        EventManager.AddEventListener("vorozed-farm-weaver-gone", Activate);
        EventManager.AddEventListener("vorozed-farm-band-outro", () => VorozedFarm.main.minTime = AfterTheSong);
    }

    public void Activate()
    {
        node.Active = true;
        foregroundFigure.Active = false;
    }

    public void Deactivate() => node.Active = false;

    protected override void Update()
    {
        var farm = VorozedFarm.main;
        if (farm.minTime > 0) band.LocalEuler = new Vector3(Lerp.EaseInOut(0, -90, farm.time / farm.minTime, 0.6f, 0.4f), 0, 0);
    }
}
