namespace Clv;

/// <summary>Plays louder water and a quieter engine while the player is at the bow.</summary>
public class TugboatBowSoundZone : VexelBehavior
{
    const float Speed = 0.25f;

    void OnTriggerEnter(Collider other) => Hear(other, 2, 0.5f);
    void OnTriggerExit(Collider other) => Hear(other, 1, 1);

    static void Hear(Collider other, float water, float engine)
    {
        if (other.node.tag != "Player") return;
        AudioEventManager.main.FadeTo("water-ambience", water, Speed);
        AudioEventManager.main.FadeTo("engine", engine, Speed);
    }
}
