namespace Clv;

/// <summary>Sets the farm's clock by the player character's progress along a line. The line starts at this node, and is as long as <see cref="direction"/>.</summary>
public class VorozedFarmCameraRail : VexelBehavior
{
    public Vector3 direction = Axis.Forward;
    public float startTime, endTime = 1;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag != "Player") return;
        float progress = Vector3.Dot(other.node.Position - node.Position, direction.Normalized()) / direction.Length();
        VorozedFarm.main.SetTime(float.Lerp(startTime, endTime, Math.Clamp(progress, 0, 1)));
    }
}
