/*
 * Writes the closing words, with a subtitle of unlimited duration if subtitles is set.
 */
namespace Clv;

public class EndGameTitleText : ClassicCard
{
    protected override void Write()
    {
        titler.Add("<old>THE END</old>", "Archer");
        if (subtitles) Subtitler.main.LocAndSet("THE END", "the_end", Subtitler.main.layer_loc, float.PositiveInfinity);
    }
}
