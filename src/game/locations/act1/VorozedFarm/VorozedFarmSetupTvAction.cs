namespace Clv;

/// <summary>Ravida sets up the television, and the Weaver comes up to watch. Both are moved while the camera shows neither of them.</summary>
public class VorozedFarmSetupTvAction : ActorAction
{
    /// <summary>Clock time at which the camera shows neither of the two characters.</summary>
    public const float OffScreenTime = 0.75f;

    /// <summary>Clock time of the view that shows both in front of the television.</summary>
    public float endTime;
    public Node ravidaTvPosition, weaverTvPosition, weaver;
    public bool transitionEnabled;

    public override void OnActionStart()
    {
        EventManager.TriggerEvent("disable-input");
        VorozedFarm.main.SetTime(endTime);
        EventManager.TriggerEvent("vorozed-farm-setuptv");
        GameStateManager.SetGameVar("vorozed-farm-setuptv", true);
        transitionEnabled = true;
        EventManager.TriggerEvent("disable-outside-actor");
    }

    protected override void Update()
    {
        base.Update();
        if (!transitionEnabled) return;
        if (VorozedFarm.main.time >= OffScreenTime && VorozedFarm.main.tvEnabled) PutTvDown();
        if (VorozedFarm.main.time < endTime - 0.01f) return;
        EventManager.TriggerEvent("enable-input");
        VorozedFarm.main.EnableWindowActors();
        transitionEnabled = false;
        VorozedFarmRavida.main.agent.enabled = true;
        Release();
    }

    void PutTvDown()
    {
        VorozedFarm.main.DisableTv();
        var ravida = VorozedFarmRavida.main;
        ravida.agent.ClearPath();
        ravida.agent.enabled = false;
        ravida.node.SetPositionAndRotation(ravidaTvPosition.Position, ravidaTvPosition.Rotation);
        weaver.SetPositionAndRotation(weaverTvPosition.Position, weaverTvPosition.Rotation);
        if (weaver.Get<CharacterPointOfInterest>() is { } weaverPoi) weaverPoi.enabled = false;
    }

    /// <summary>Ravida stays in front of the television.</summary>
    public override void OnActionEnd() => Marker.main.Lock();
}
