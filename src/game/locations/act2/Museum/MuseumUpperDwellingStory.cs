namespace Clv;

/// <summary>Lets those who live in a house know what the storm has made of it, until the scene ends.</summary>
public class MuseumUpperDwellingStory : VexelBehavior
{
    public string variableName;

    public void OnDwellingPhase(string name) => GameStateManager.SetGameVar(variableName, name);
}
