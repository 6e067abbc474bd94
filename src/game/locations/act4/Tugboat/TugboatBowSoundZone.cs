namespace Clv;

/// <summary>Plays louder water and a quieter engine while the player character is at the bow.</summary>
public class TugboatBowSoundZone : VexelBehavior
{
    const float FadeSpeed = 0.25f;

    void OnTriggerEnter(Collider other) => SetVolumes(other, 2, 0.5f);
    void OnTriggerExit(Collider other) => SetVolumes(other, 1, 1);

    static void SetVolumes(Collider other, float water, float engine)
    {
        if (other.node.tag != "Player") return;
        AudioEventManager.main.FadeTo("water-ambience", water, FadeSpeed);
        AudioEventManager.main.FadeTo("engine", engine, FadeSpeed);
    }
}
