using System.Xml.Linq;
using Clv;

namespace Tests.State;

public class ContentVariableTests : StoryStage
{
    /// <summary>A misspelt name would only show when somebody gets there.</summary>
    [Fact]
    public void EveryVariableInTheContentIsDeclared()
    {
        GameStateManager.LoadManifest();
        foreach (var act in GameStateManager.manifest.acts) act.Init();
        var mistakes = new List<string>();
        foreach (var file in Resources.TextsIn("Scenes").Where(f => f.path.EndsWith(".xml")))
        {
            string act = GameStateManager.manifest.GetScene(file.path.Split('/')[1])?.actName ?? "none";
            foreach (string condition in XDocument.Parse(file.text).Descendants().SelectMany(Conditions))
                try
                {
                    GameVariableValidator.AssertValidGameVariables(condition, file.path, act);
                }
                catch (GameVariableValidator.BadGameVarException mistake)
                {
                    mistakes.Add(mistake.Message);
                }
        }
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    static IEnumerable<string> Conditions(XElement element)
    {
        if (element.Attribute("condition") is { } condition && !condition.Value.Contains('{')) yield return condition.Value;
        if (element.Name == "setGameVar") yield return element.Attribute("name").Value;
        if (element.Attribute("variableChange") is { } changes)
            foreach (string change in changes.Value.Split(',')) yield return change;
    }

    [Theory]
    [InlineData("lamp-given+!met-joseph", null)]
    [InlineData("(lamp-given|temp:anything)+d20-side[gt]3", null)]
    [InlineData("five:time-section=noon", "Bad value 'noon' for variable 'five:time-section' from 'here'")]
    [InlineData("lamp-givn", "Couldn't find variable/aggregate named 'lamp-givn' from 'here'")]
    [InlineData("nil|nil+nil", "Mixing '+' and '|' in individual conditions: 'nil|nil+nil' from 'here'")]
    public void MistakesAreNamed(string condition, string mistake)
        => Assert.Equal(mistake, Record.Exception(() => GameVariableValidator.AssertValidGameVariables(condition, "here", "one"))?.Message);
}
