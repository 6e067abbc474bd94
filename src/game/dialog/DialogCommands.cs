using System.Xml;

namespace Clv;

/// <summary>Redirects to another dialog scene before its own one shows any line.</summary>
public class DialogGotoCommand
{
    /// <summary>The name of a dialog scene, or "$" and the name of a variable that contains it.</summary>
    public string sceneName;
    public string condition;

    public static DialogGotoCommand FromXmlNode(XmlNode gotoNode) => new()
    {
        sceneName = gotoNode.GetAttribute("sceneName", null) ?? gotoNode.GetAttribute("scene", null)
            ?? throw new XmlException("No sceneName or scene attribute on <goto> node."),
        condition = gotoNode.GetAttribute("condition", null),
    };
}

public class DialogChaosGotoCommandScene
{
    public string scene;
    public string condition = "";
}

/// <summary>Redirects to one of several dialog scenes. The choice depends on the story so far, so that the same story leads to the same one.</summary>
public class DialogChaosGotoCommand
{
    public List<DialogChaosGotoCommandScene> scenes = [];
    public string condition;
    /// <summary>The name of a condition group.</summary>
    public string seed;
    /// <summary>A variable that <see cref="Choose"/> adds to the seed, and then increases.</summary>
    public string seedOffset;

    public static DialogChaosGotoCommand FromXmlNode(XmlNode gotoNode)
    {
        var command = new DialogChaosGotoCommand
        {
            condition = gotoNode.GetAttribute("condition", null),
            seed = gotoNode.GetAttribute("seed", null),
            seedOffset = gotoNode.GetAttribute("seed-offset", null),
        };
        foreach (XmlNode scene in gotoNode.SelectNodes("chaosGotoScene"))
            command.scenes.Add(new DialogChaosGotoCommandScene { scene = scene.GetRequiredAttribute("name"), condition = scene.GetAttribute("condition", "") });
        return command;
    }

    /// <summary>Returns the dialog scenes whose conditions are met. None if the command's own condition is not.</summary>
    public List<DialogChaosGotoCommandScene> GetCandidates() =>
        GameStateManager.CheckCondition(condition, true) ? scenes.FindAll(s => GameStateManager.CheckCondition(s.condition, true)) : [];

    /// <summary>Chooses one of the candidates. Increases <see cref="seedOffset"/>, if there is one.</summary>
    public string Choose(List<DialogChaosGotoCommandScene> candidates)
    {
        int offset = 0;
        if (!string.IsNullOrEmpty(seedOffset))
        {
            offset = GameStateManager.GetGameVar(seedOffset).ToInteger();
            GameStateManager.SetGameVar(seedOffset, "+1", true);
        }
        CLVRandom.seed = unchecked(offset + ChaosManager.GetGroupInt(seed, ChaosRecipe.ConditionsToBinaryLarge));
        return candidates[CLVRandom.Range(0, candidates.Count)].scene;
    }
}

public class DialogSetGameVarCommand(string variableName, string value)
{
    public string variableName = variableName;
    public string value = value;

    public static DialogSetGameVarCommand FromXmlNode(XmlNode setGameVarNode)
    {
        string name = setGameVarNode.GetRequiredAttribute("name");
        GameStateManager.ValidateGameVar(name);
        return new DialogSetGameVarCommand(name, setGameVarNode.GetRequiredAttribute("value"));
    }

    public void Run() => GameStateManager.SetGameVar(variableName, value, true);
}

public class DialogTriggerEventCommand
{
    public string eventName;
    public string condition;

    public static DialogTriggerEventCommand FromXmlNode(XmlNode triggerEventNode) => new()
    {
        eventName = triggerEventNode.GetRequiredAttribute("name"),
        condition = triggerEventNode.GetAttribute("condition", null),
    };

    public void Run()
    {
        if (GameStateManager.CheckCondition(condition, true)) EventManager.TriggerEventSafely(eventName);
    }
}

/// <summary>A script that runs beside the conversation.</summary>
public class DialogBlockingCommand
{
    public string blocking;
    public string condition;

    public static DialogBlockingCommand FromXmlNode(XmlNode blockingNode) => new()
    {
        blocking = blockingNode.InnerText,
        condition = blockingNode.GetAttribute("condition", null),
    };
}
