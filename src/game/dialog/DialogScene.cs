/*
 * Turns a scene element of a conversation file into an object that holds its lines, options and
 * commands. FromXmlNode reads the attributes, then the direct children by element name, and
 * finally the lines, which may also come from another file through DialogManager.IncludeLines.
 * Parsing only stores the commands: the Set and Trigger methods run them when called, and
 * GetGotoScene tests its conditions at the time of the call, so the outcome follows the game state
 * of that moment.
 */
using System.Globalization;
using System.Xml;

namespace Clv;

/// <summary>A part of a conversation: lines, then either options or the next dialog scene.</summary>
public class DialogScene(string name)
{
    public string name = name;
    public string nextScene;
    public string endText = DialogManager.DEFAULT_END_BUTTON_TEXT;
    public string EndTextTid;
    public string waitForCondition;
    /// <summary>The next dialog scene for players who skip through the lines without reading them.</summary>
    public string skimmingScene;
    public int timeout = 5;
    public List<DialogOption> options = [];
    public List<DialogGotoCommand> gotoCommands = [];
    public List<DialogChaosGotoCommand> chaosGotoCommands = [];
    public List<DialogSetGameVarCommand> setGameVarCommands = [];
    public List<DialogTriggerEventCommand> triggerEventCommands = [];
    public List<DialogLine> lines = [];
    public List<DialogAudioFadeEvent> audioFadeEvents = [];
    public List<DialogBlockingCommand> blockingCommands = [];
    public bool clearHistory;

    public static DialogScene FromXmlNode(XmlNode sceneNode)
    {
        // The defaults repeat those of the fields, because the initializer overwrites a field even
        // if its attribute is absent. The timeout has to be a whole number: "12" is accepted,
        // while "2.5" makes int.Parse throw.
        var scene = new DialogScene(sceneNode.GetRequiredAttribute("name"))
        {
            nextScene = sceneNode.GetAttribute("nextScene", null),
            endText = sceneNode.GetAttribute("endText", DialogManager.DEFAULT_END_BUTTON_TEXT),
            EndTextTid = sceneNode.GetAttribute("endTextTid", null),
            timeout = int.Parse(sceneNode.GetAttribute("timeout", "5"), CultureInfo.InvariantCulture),
            waitForCondition = sceneNode.GetAttribute("waitForCondition", null),
            skimmingScene = sceneNode.GetAttribute("skimmingScene", null),
            clearHistory = sceneNode.IsTrue("clearHistory"),
        };
        // Elements with other names, such as line and include, are passed over here, and ReadLines
        // collects those two.
        foreach (XmlNode child in sceneNode.ChildNodes)
            switch (child.Name)
            {
                case "option": scene.options.Add(DialogOption.FromXmlNode(child)); break;
                case "goto": scene.gotoCommands.Add(DialogGotoCommand.FromXmlNode(child)); break;
                case "chaosGoto": scene.chaosGotoCommands.Add(DialogChaosGotoCommand.FromXmlNode(child)); break;
                case "setGameVar": scene.setGameVarCommands.Add(DialogSetGameVarCommand.FromXmlNode(child)); break;
                case "triggerEvent": scene.triggerEventCommands.Add(DialogTriggerEventCommand.FromXmlNode(child)); break;
                case "audioFade": scene.audioFadeEvents.Add(DialogAudioFadeEvent.FromXmlNode(child)); break;
                case "blocking": scene.blockingCommands.Add(DialogBlockingCommand.FromXmlNode(child)); break;
            }
        scene.ReadLines(sceneNode);
        return scene;
    }

    void ReadLines(XmlNode sceneNode)
    {
        // The search covers every depth and yields the nodes in document order, so included lines
        // land where their include stands. IncludeLines looks only for line elements, so an
        // include inside the included scene is not followed, and two scenes that include each
        // other cannot loop.
        foreach (XmlNode node in sceneNode.SelectNodes(".//line|.//include"))
        {
            if (node.Name == "line") lines.Add(DialogLine.FromXmlNode(node));
            else lines.AddRange(DialogManager.main.IncludeLines(node.GetRequiredAttribute("conversation"), node.GetRequiredAttribute("scene")));
        }
    }

    public void SetGameVars() => setGameVarCommands.ForEach(command => command.Run());
    public void TriggerEvents() => triggerEventCommands.ForEach(command => command.Run());
    public void TriggerAudioEvents() => audioFadeEvents.ForEach(fade => fade.Run());

    public void TriggerBlockingCommands()
    {
        foreach (var command in blockingCommands)
            if (GameStateManager.CheckCondition(command.condition, true)) BlockingManager.main.QueueScript(command.blocking);
    }

    /// <summary>Returns the dialog scene that replaces this one, or null. With <paramref name="skipChaos"/>, the first candidate is chosen and no state changes.</summary>
    public string GetGotoScene(bool skipChaos)
    {
        // The first goto whose condition is met wins. One without a condition is met at once, so
        // it hides those after it and all chaos gotos.
        foreach (var command in gotoCommands)
        {
            if (!GameStateManager.CheckCondition(command.condition, true)) continue;
            // With "$next-stop", the variable next-stop is read and its value is used as the scene
            // name.
            return command.sceneName.StartsWith('$') ? GameStateManager.GetGameVar(command.sceneName[1..]).ToString() : command.sceneName;
        }
        foreach (var command in chaosGotoCommands)
        {
            // A command without candidates leaves the choice to the next one.
            var candidates = command.GetCandidates();
            if (candidates.Count > 0) return skipChaos ? candidates[0].scene : command.Choose(candidates);
        }
        return null;
    }
}
