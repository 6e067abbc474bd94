namespace Clv;

/// <summary>The band on the hill. It is there from the moment at which the Weaver has gone until its song has ended, or the player has driven away.</summary>
public class VorozedFarmHillsideRamblers : VexelBehavior
{
    /// <summary>Earliest clock time after the song. When it is reached, the band has tilted all the way.</summary>
    const float MinTimeAfterSong = 0.16667f;

    /// <summary>The character who stands here while the band is not there.</summary>
    public Node foregroundFigure;
    /// <summary>Tilts backwards after the song, like scenery on a hinge, as the farm's clock moves on.</summary>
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
        EventManager.AddEventListener("vorozed-farm-band-outro", () =>
        {
            VorozedFarm.main.minTime = MinTimeAfterSong;
            GameStateManager.SetGameVar("vorozed-farm-seen-band", true);
        });
    }

    public void Activate()
    {
        node.IsActive = true;
        foregroundFigure.IsActive = false;
    }

    public void Deactivate() => node.IsActive = false;

    protected override void Update()
    {
        var farm = VorozedFarm.main;
        if (farm.minTime > 0) band.LocalEuler = new Vector3(Lerp.EaseInOut(0, -90, farm.time / farm.minTime, 0.6f, 0.4f), 0, 0);
    }
}
