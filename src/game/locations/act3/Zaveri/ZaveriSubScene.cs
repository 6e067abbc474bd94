namespace Clv;

/// <summary>A chapter of the visit: a simulation scene, a sound, and a conversation about it.</summary>
public class ZaveriSubScene
{
    /// <summary>The value of the variable "zaveri-next-scene" that selects this sub-scene.</summary>
    public string name;
    public string simulationSceneName;
    public TextAsset conversationXml;
    /// <summary>Seconds from the start of the sound to the conversation. <see cref="ZaveriDialogManager.titleDuration"/> is subtracted from them.</summary>
    public float timeoutBeforeDialog = 10;
    public string audioClipEvent = "";
    public float audioFadeInSpeed = 1;
    public bool zoomCamera = true;
}
