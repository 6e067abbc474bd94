namespace Clv;

/// <summary>Accompanies somebody for the whole scene when the story wants it, and is not there otherwise.</summary>
public class CharacterCompanion : VexelBehavior
{
    public string condition = "";
    public CharacterManager target;
    public CharacterManager manager;

    public static CharacterManager[] GetParty(CharacterManager character) => [character];
}
