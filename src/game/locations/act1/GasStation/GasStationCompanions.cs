namespace Clv;

/// <summary>Makes companions wait with Joseph while Ravida is in the basement.</summary>
public class GasStationCompanions : VexelBehavior
{
    /// <summary>Where the companions wait.</summary>
    public Node waitingPoint;

    protected override void Start()
    {
        EventManager.AddEventListener("companions-wait-with-joseph", () => SetFollowing(false));
        EventManager.AddEventListener("companions-follow-ravida", () => SetFollowing(true));
        foreach (var companion in Stage.FindAll<CharacterCompanion>()) companion.Get<CharacterManager>().SetMobility(0);
    }

    void SetFollowing(bool isFollowing)
    {
        foreach (var companion in Stage.FindAll<CharacterCompanion>())
        {
            companion.enabled = isFollowing;
            var character = companion.Get<CharacterManager>();
            character.ClearMove(false);
            if (isFollowing) continue;
            character.MoveTo(waitingPoint);
            // Ravida can ask Joseph later what he and Raverav have talked about. While Joseph sleeps, they don't talk.
            if (!GameStateManager.CheckCondition("joseph-sleeps", false)) GameStateManager.SetGameVar("temp:raverav-waited", true);
        }
    }
}
