namespace Clv;

/// <summary>Stands on the map as soon as there is a way into it.</summary>
[Order(-80)]
public class OverworldPlace : VexelBehavior
{
    protected override void Create() => node.Active = node.GetAllBelow<TravelToSceneAction>().Exists(way => Stage.HasScene(way.destinationSceneName));
}
