namespace Clv;

/// <summary>Makes a character follow another one while this component is enabled. If the condition is not met at the start, the character is deactivated.</summary>
public class CharacterCompanion : VexelBehavior
{
    public string condition = "";
    public CharacterManager target;
    public CharacterManager manager;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        if (!GameStateManager.CheckCondition(condition, true)) node.IsActive = false;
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

    /// <summary>Returns a character and its companions, except for those that are disabled.</summary>
    public static CharacterManager[] GetParty(CharacterManager character) =>
        [character, .. Stage.FindAll<CharacterCompanion>().Where(c => c.IsActiveAndEnabled && c.target == character).Select(c => c.manager ?? c.Get<CharacterManager>())];
}
