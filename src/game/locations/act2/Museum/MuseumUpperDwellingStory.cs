namespace Clv;

/// <summary>Lets those who live in a house know what the storm has made of it, until the scene ends.</summary>
public class MuseumUpperDwellingStory : VexelBehavior
{
    public string variable;

    public void OnDwellingPhase(string name) => GameStateManager.SetGameVar("temp:" + variable, name);
}
