/*
 * Turns an assignment into a line of text and a change of the scores. ParseResearchResultsXml
 * fills researchResults at Start; WriteReports then calls GetResultMessage for each reporting
 * assistant, which uses up a written result of the category or falls back to a standard sentence.
 * Both ways alter realism and romance in memory only, and GrowMold clamps and stores them
 * afterwards.
 */
using System.Globalization;
using System.Xml;

namespace Clv;

// Reports of the assistants.
public partial class ZaveriResourcesMetaGame
{
    /// <summary>Returns a random result that has not been reported yet, or a standard text when none is left.</summary>
    public string GetResultMessage(string category, string assistantName)
    {
        string text = researchResults.TryGetValue(category, out var results) && results.Count > 0 ? TakeResult(results) : GetDefaultMessage(category);
        // The name goes in after localisation, so a translation can place $assistant wherever its
        // grammar needs it.
        return text.Replace("$assistant", PrintableAssistantName(assistantName));
    }

    string TakeResult(List<ZaveriResearchResult> results)
    {
        // Shuffling and then removing the first entry gives a random pick that cannot come up
        // again during this visit.
        ListUtils.Shuffle(results);
        var result = results[0];
        results.RemoveAt(0);
        realism += result.realismAdjustment;
        romance += result.romanceAdjustment;
        return LocManager.main.Loc(result.body, result.tid);
    }

    string GetDefaultMessage(string category)
    {
        // Standard work shifts the scores by a varied amount: debugging favours realism,
        // speculation favours romance, and transcription raises both by less. Another category
        // changes nothing and gives an empty text.
        switch (category)
        {
            case "debugging":
                realism += Vary(10);
                romance -= Vary(10);
                return LocManager.main.Loc("$assistant fixed bugs.", "ZaveriResearch|1");
            case "transcription":
                realism += Vary(5);
                romance += Vary(5);
                return LocManager.main.Loc("$assistant transcribed experiences.", "ZaveriResearch|2");
            case "speculation":
                realism -= Vary(10);
                romance += Vary(10);
                return LocManager.main.Loc("$assistant had ideas.", "ZaveriResearch|3");
            default:
                return "";
        }
    }

    /// <summary>
    /// The raw name stays the key of the translation: "mary_ann" is looked up under
    /// "ZaveriResearchAssistant|mary_ann", with "Mary Ann" as the text.
    /// </summary>
    public string PrintableAssistantName(string realName) =>
        LocManager.main.Loc(TextUtils.CapitalizeWords(realName.Replace('_', ' ')), "ZaveriResearchAssistant|" + realName);

    /// <summary>Throws at the first invalid result, and keeps those before it.</summary>
    public void ParseResearchResultsXml()
    {
        foreach (XmlNode node in XmlUtils.Parse(researchResultsXml).DocumentElement.SelectNodes("result"))
        {
            string category = node.GetRequiredAttribute("category");
            // The keys of researchResults define the valid categories, so they must exist before
            // parsing.
            if (!researchResults.TryGetValue(category, out var results)) throw new XmlException($"{researchResultsXml.Path}: unknown category \"{category}\": use debugging, transcription or speculation");
            results.Add(new ZaveriResearchResult
            {
                body = TextUtils.TrimLines(node.InnerXml),
                tid = node.GetRequiredAttribute("tid"),
                realismAdjustment = int.Parse(node.GetRequiredAttribute("realism"), CultureInfo.InvariantCulture),
                romanceAdjustment = int.Parse(node.GetRequiredAttribute("romance"), CultureInfo.InvariantCulture),
            });
        }
    }
}
