namespace Clv;

public class CharacterFootstepCollection
{
    public string name;
    public Sound[] sounds = [];
}

/// <summary>Lets steps be heard.</summary>
public class CharacterFootsteps : VexelBehavior
{
    public List<CharacterFootstepCollection> footstepCollections = [];
    public bool stepWhenIdle;
    public string defaultFootsteps = "";
    public CharacterPlatformMovement platformMovement;
    public CharacterFootstepCollection currentFootstepCollection;

    public void SetFootstepCollectionByName(string name) { }
    public void OnFootstep(string gait) { }
    public void OnAnimationSoundEvent() { }
}
