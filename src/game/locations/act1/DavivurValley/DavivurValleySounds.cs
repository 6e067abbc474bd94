namespace Clv;

/// <summary>Wind. After the mine, music is added to it.</summary>
public class DavivurValleyIntroSounds : VexelBehavior
{
    public Sound wind;

    protected override void Start() => AudioManager.PlayClip(wind, true, 0.4f);
}

public class DavivurValleyOutroSounds : DavivurValleyIntroSounds
{
    public Sound music;

    protected override void Start()
    {
        base.Start();
        AudioManager.PlayClip(music, false, 0.35f);
    }
}
