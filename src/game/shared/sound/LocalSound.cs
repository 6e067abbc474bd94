namespace Clv;

/// <summary>Lets the node's sources be faded with others of their tags.</summary>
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
