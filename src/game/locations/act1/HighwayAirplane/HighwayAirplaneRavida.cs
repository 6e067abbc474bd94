namespace Clv;

/// <summary>Shows Ravida with or without his limp, and lets the player control that model.</summary>
[Order(-5)]
public class HighwayAirplaneRavida : VexelBehavior
{
    public Node ravida, ravidaWithLimp;
    /// <summary>The camera that follows him.</summary>
    public CameraActor view;

    protected override void Start()
    {
        var body = GameStateManager.CheckCondition("ravida-limp", false) ? ravidaWithLimp : ravida;
        body.IsActive = true;
        if (Marker.main.Exists()) Marker.main.characterAgent = CharacterAgent.GetOrCreate(body);
        if (view.Exists()) view.followerCollider = view.targetCollider = body.Get<Collider>();
    }
}
