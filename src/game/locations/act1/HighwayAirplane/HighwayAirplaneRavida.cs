namespace Clv;

/// <summary>Ravida as he is by now, hurt or not; the player leads that one.</summary>
[Order(-5)]
public class HighwayAirplaneRavida : VexelBehavior
{
    public Node ravida, ravidaWithLimp;
    /// <summary>The view that goes with him.</summary>
    public CameraActor view;

    protected override void Start()
    {
        var body = GameStateManager.CheckCondition("ravida-limp", false) ? ravidaWithLimp : ravida;
        body.Active = true;
        if (Marker.main.Exists()) Marker.main.characterAgent = CharacterAgent.GetOrCreate(body);
        if (view.Exists()) view.followerCollider = view.targetCollider = body.Get<Collider>();
    }
}
