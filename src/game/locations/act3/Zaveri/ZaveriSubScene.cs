namespace Clv;

/// <summary>One chapter of what the machine tells: a drawing, a sound, and a talk about it.</summary>
public class ZaveriSubScene
{
    /// <summary>What "zaveri-next-scene" says when this one is to come.</summary>
    public string name;
    public string simulationSceneName;
    public TextAsset conversationXml;
    /// <summary>Seconds, titles included.</summary>
    public float timeoutBeforeDialog = 10;
    public string audioClipEvent = "";
    public float audioFadeInSpeed = 1;
    public bool zoomCamera = true;
}
