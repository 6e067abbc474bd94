namespace Clv;

/// <summary>An action over the cat while it sits: it meows.</summary>
public class TownCatMeow : ScreenAction
{
    public List<Sound> sounds = [];
    SoundSource voice;
    int lastIndex = -1;

    protected override void Create()
    {
        base.Create();
        voice = Get<SoundSource>();
        Hide();
    }

    protected override void Update()
    {
        if (TownCat.main.Exists() && TownCat.main.IsSitting) Show();
        else Hide();
        base.Update();
    }

    public void OnActionSelected()
    {
        // Never the same sound twice in a row.
        lastIndex = lastIndex < 0 ? SharedRandom.Range(0, sounds.Count) : (lastIndex + SharedRandom.Range(1, sounds.Count)) % sounds.Count;
        voice.clip = sounds[lastIndex];
        voice.Play();
        TownCat.main.gestures.Enter("Meow");
    }
}
