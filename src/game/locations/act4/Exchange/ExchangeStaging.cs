namespace Clv;

/// <summary>Directs the part after the landing: the dinghy keeps level with Raverav ashore until she leaves, then the motorboat comes.</summary>
[Order(50)]
public class ExchangeStaging : VexelBehavior
{
    /// <summary>Endpoint of the motorboat, as a fraction of its route.</summary>
    const float RouteEnd = 0.99f;

    [Singleton] public static ExchangeStaging main;

    /// <summary>Added to Raverav's z to get the position that the dinghy follows. Negative values are downstream.</summary>
    public float followOffset;
    /// <summary>While the z that the dinghy follows moves through <see cref="raveravRange"/>, the dinghy moves through <see cref="pathRange"/> of its route.</summary>
    public Vector2 pathRange, raveravRange;
    public float houndDropoffLocation, vanishLocation, pickupLocation;
    public TextAsset vanishBlocking;
    public Renderer motorboatWake;
    public Material motorboatWakeEnd;
    /// <summary>The dog ashore, and its copy in the motorboat.</summary>
    public CharacterFollower hound, houndFollower;
    public NavAgent exchangeMotorboatAgent;

    public bool followingRaverav, droppedOffHound;
    public float lastFollowPosition;

    static ExchangeDinghy Dinghy => ExchangeDinghy.main;

    protected override void Start()
    {
        // If the scene starts ashore, ExchangeDinghyDisembark has already set this to 1.
        if (!ExchangeFlashlight.main.ashore) Material.Global.Set("_SpotlightToggle", 0);
    }

    protected override void OnDestroyed()
    {
        if (main == this) Material.Global.Remove("_SpotlightToggle");
    }

    public void RaveravDisembark() => Material.Global.Set("_SpotlightToggle", 1);
    public void FollowRaverav() => followingRaverav = true;

    protected override void LateUpdate()
    {
        if (!followingRaverav) return;
        lastFollowPosition = MathF.Min(lastFollowPosition, Marker.main.followerPosition.Z + followOffset);
        float progress = Math.Clamp((lastFollowPosition - raveravRange.X) / (raveravRange.Y - raveravRange.X), 0, 1);
        Dinghy.SetEndpoint(MathF.Min(pathRange.X + (pathRange.Y - pathRange.X) * progress, vanishLocation), null);
        if (droppedOffHound || Dinghy.location < houndDropoffLocation) return;
        droppedOffHound = true;
        EventManager.TriggerEvent("hound-disembark");
    }

    public void GotoVanishPoint()
    {
        followingRaverav = false;
        Dinghy.SetEndpoint(vanishLocation, null);
    }

    public void PickupRavida()
    {
        var boat = ExchangeMotorboat.main;
        boat.followDinghy = false;
        boat.haveRavida = true;
        boat.location = pickupLocation;
        boat.SetEndpoint(RouteEnd, null);
        boat.Go();
        BlockingManager.main.QueueScript(vanishBlocking.Text);
        houndFollower.node.IsActive = true;
        houndFollower.target = exchangeMotorboatAgent;
        hound.target = exchangeMotorboatAgent;
    }

    public void SetMotorboatWakeEnding() => motorboatWake.SetSharedMaterials(motorboatWakeEnd);
}
