namespace Clv;

/// <summary>Stores the phase of a house in a variable, for conversations with its residents.</summary>
public class MuseumUpperDwellingStory : VexelBehavior
{
    public string variableName;

    public void OnDwellingPhase(string name) => GameStateManager.SetGameVar(variableName, name);
}
