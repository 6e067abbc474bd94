namespace Clv;

/// <summary>The farm's clock follows the player along a line: from the volume's place as far as the direction is long.</summary>
public class VorozedFarmCameraRail : VexelBehavior
{
    public Vector3 direction = Axis.Forward;
    public float startTime, endTime = 1;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag != "Player") return;
        float along = Vector3.Dot(other.node.Position - node.Position, direction.Normalized()) / direction.Length();
        VorozedFarm.main.SetTime(float.Lerp(startTime, endTime, Math.Clamp(along, 0, 1)));
    }
}
