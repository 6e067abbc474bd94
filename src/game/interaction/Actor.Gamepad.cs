namespace Clv;

// What the gamepad goes to by itself. Whoever only presses on is led neither away nor to what he knows: that waits until he walks, or has looked at it for a moment.
public partial class Actor
{
    /// <summary>What speaks for a sign in metres is worth less than anything that the story says.</summary>
    const float perMetre = 0.002f, farthest = 20;
    public const float clearlyNearer = 0.5f * perMetre;

    /// <summary>The player has chosen something here before.</summary>
    bool isKnown;

    public void UpdatePriorities() => tab?.SetPriorities([.. actions.Select(a => Waits(a) ? Selectable.Waiting : a.priority - perMetre * Way())]);

    bool Waits(ActorAction action) => ActorManager.main.Alive()?.playerRests == true && (isKnown || action.leadsAway);

    /// <summary>How far it is for the player. What is behind his back is twice as far.</summary>
    float Way()
    {
        if (Marker.main.Alive()?.body is not { } player) return 0;
        var way = (GetPosition() - player.Position) with { Y = 0 };
        return MathF.Min(way.Length() * (1.5f - 0.5f * Vector3.Dot(way.Unit(), player.Forward)), farthest);
    }
}
