/*
 * Writes the end of an act in three differently styled pieces, taking the number from the
 * act-number variable.
 */
namespace Clv;

public class EndSceneTitleText : ClassicCard
{
    protected override void Write()
    {
        int number = GameStateManager.GetGameVar("act-number").ToInteger();
        titler.Add("<old>END OF\n</old>", "Weaver");
        titler.Add("<old>ACT</old>", "Naive");
        // Act 4 becomes "_iv_", as the numeral is lowercased first.
        titler.Add($"<old>_{LocUtility.ToLower(TextUtils.GetRomanNumeral(number))}_</old>", "Archer");
        if (!subtitles) return;
        Subtitler.main.Set(LocManager.main.LocActEnd(number), Subtitler.main.layer_loc, float.PositiveInfinity);
        Subtitler.main.SetDebugLocData("current act", "MiscStringTids.json|63");
    }
}
