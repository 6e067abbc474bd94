namespace Clv;

/// <summary>Accompanies somebody for the whole scene when the story wants it, and is not there otherwise.</summary>
public class CharacterCompanion : VexelBehavior
{
    public string condition = "";
    public CharacterManager target;
    public CharacterManager manager;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        if (!GameStateManager.CheckCondition(condition, true)) node.Active = false;
        else Follow();
    }

    protected override void OnEnabled() => Follow();

    protected override void OnDisabled()
    {
        if (manager.Exists() && target.Exists()) manager.ClearFollow();
    }

    void Follow()
    {
        if (manager.Exists() && target.Exists()) manager.Follow(target);
    }

    /// <summary>A character and all who accompany it now.</summary>
    public static CharacterManager[] GetParty(CharacterManager character) =>
        [character, .. Stage.All<CharacterCompanion>().Where(c => c.IsActiveAndEnabled && c.target == character).Select(c => c.manager ?? c.Get<CharacterManager>())];
}
