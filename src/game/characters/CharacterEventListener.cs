namespace Clv;

public enum CharacterEventResponseType { MoveTo, LookAt, Follow, WalkOnly, ClearMove, ClearLook, ClearFollow, ClearWalkOnly }

/// <summary>What a character does when a named event happens.</summary>
public class CharacterEventResponse
{
    public string eventName = "";
    public CharacterEventResponseType type;
    public Node target;
    public CharacterEventListener listener;
    public CharacterManager manager;

    public void Bind(CharacterEventListener l) { }
    public void OnEventTriggered() { }
    public void Dispatch() { }
}

public class CharacterEventListener : VexelBehavior
{
    public CharacterEventResponse[] responses = [];
}
