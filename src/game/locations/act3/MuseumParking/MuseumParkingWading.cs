namespace Clv;

/// <summary>Water carries some of one's weight, and the way is long: whoever limps gets on better here than elsewhere.</summary>
public class MuseumParkingWading : VexelBehavior
{
    public float pace = 2;

    protected override void Start()
    {
        var platform = Get<CharacterPlatformMovement>();
        platform.movementSpeedFactor = pace;
        // Longer steps, not more of them.
        platform.animationSpeedFactor = 1.2f / pace;
    }
}
