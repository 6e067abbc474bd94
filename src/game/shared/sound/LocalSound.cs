namespace Clv;

/// <summary>Registers the node's sound sources under tags, by which they can be faded together with others.</summary>
public class LocalSound : VexelBehavior
{
    public List<string> tags = [];
    public bool garbageCollect = true;
    public PlayingSound player;

    protected override void Start()
    {
        foreach (var source in node.GetAll<SoundSource>())
        {
            player = AudioManager.RegisterSound(source, source.volume);
            player.garbageCollect = garbageCollect;
            player.tags.AddRange(tags);
        }
    }
}
