namespace Clv;

/// <summary>The ring at the top. Characters walk slowly there, and the camera moves around the hall with the player character.</summary>
public class HotmkOrbitBoundary : VexelBehavior
{
    public List<CharacterManager> party = [];

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") HotmkCamera.main.atTop = true;
        if (other.node.Get<CharacterManager>() is { } character) SetPartyMobility(character, 0);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        HotmkCamera.main.atTop = false;
        foreach (var member in party) SetPartyMobility(member, 1);
    }

    public static void SetPartyMobility(CharacterManager player, float mobility) => player.SetMobility(mobility);
}
