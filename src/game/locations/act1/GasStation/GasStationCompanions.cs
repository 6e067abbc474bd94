namespace Clv;

/// <summary>Whoever travels along waits with Joseph while Ravida is below.</summary>
public class GasStationCompanions : VexelBehavior
{
    protected override void Start()
    {
        EventManager.AddEventListener("companions-wait-with-joseph", WaitWithJoseph);
        EventManager.AddEventListener("companions-follow-ravida", FollowRavida);
        foreach (var companion in Stage.All<CharacterCompanion>()) companion.Get<CharacterManager>().SetMobility(0);
    }

    static void WaitWithJoseph()
    {
        foreach (var companion in Stage.All<CharacterCompanion>())
        {
            companion.enabled = false;
            var character = companion.Get<CharacterManager>();
            character.ClearMove(false);
            character.MoveTo(Places.t["ActorJosephStand"]);
        }
    }

    static void FollowRavida()
    {
        foreach (var companion in Stage.All<CharacterCompanion>())
        {
            companion.Get<CharacterManager>().ClearMove(false);
            companion.enabled = true;
        }
    }
}
