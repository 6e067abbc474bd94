/*
 * Times drawn frames of two forest scenes, each played up to a busy moment: the forest eight
 * seconds after the marker is warped along the road, and the kitchen sixteen seconds after its two
 * events are triggered.
 */
using Clv;

namespace Bench;

public class ForestFrames : FrameBenchmark
{
    public override string Description => "one frame of the forest, during a song, in software rendering";
    public override int Order => 71;

    protected override void Enter()
    {
        NewGame.Enter("Forest");
        Stage.Play(0.1f);
        Marker.main.Warp(new Vector3(44, 0, 0.4f));
        Stage.Play(8);
    }
}

public class ForestKitchenFrames : FrameBenchmark
{
    public override string Description => "one frame of the kitchen during hypnosis, in software rendering";
    public override int Order => 72;

    protected override void Enter()
    {
        NewGame.Enter("ForestKitchen");
        Stage.Play(1);
        foreach (string word in (string[])["hypnotize", "doctor-says-walls"]) EventManager.TriggerEvent(word);
        Stage.Play(16);
    }
}
