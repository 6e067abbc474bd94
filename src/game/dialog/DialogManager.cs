using System.Xml;

namespace Clv;

/// <summary>Starts conversations from their files, and provides whether one is running.</summary>
[Order(-50)]
public partial class DialogManager : VexelBehavior
{
    public static DialogManager main;
    public const string FIRST_SCENE_NAME = "intro", END_SCENE_NAME = "end";
    public const string DEFAULT_END_BUTTON_TEXT = "———×———", DEFAULT_MORE_BUTTON_TEXT = "...", DEFAULT_DIVIDER_TEXT = "———";
    public const int DEFAULT_RENDER_QUEUE = 3900;

    /// <summary>Selects the variant of a translated template that has no seed. Increases with each of them.</summary>
    public static int randomTemplateIndex;

    /// <summary>Creates the conversation for the current style. The argument is true for one of the two that are shown side by side in the grove.</summary>
    public static Func<bool, BaseConversation> ConversationFactory = grove => UIManager.main.CreateConversation(grove);

    public bool allowSimultaneousConversations;
    /// <summary>Render queue of Classic conversations. Below 0, the default one is used.</summary>
    public int renderQueue = -1;
    /// <summary>Tags that are removed from the texts of this scene.</summary>
    public List<string> mutedTags = [];
    public TextAsset[] conversations = [];
    public bool dialogRunning;
    public readonly Dictionary<string, TextAsset> conversationLookup = [];
    public readonly List<BaseConversation> activeConversations = [];

    protected override void Create()
    {
        if (main.Exists()) throw new InvalidOperationException("You should only have one DialogManager component in a scene.");
        main = this;
        foreach (var document in conversations) conversationLookup.Add(document.Name, document);
        randomTemplateIndex = SharedRandom.Range(0, 50);
    }

    protected override void Start()
    {
        DebugManager.AddKey(Key.End, DebugEndConversation);
        // Until the slots have been loaded, no reading speed is stored.
        if (GameStateManager.gameVariables != null) readingWpmSamples.Enqueue(GameStateManager.GetGameVar("wpm").ToInteger());
    }

    /// <summary>Starts a conversation, or prepares it so that the caller can start it later. Returns null while another one is running, unless <see cref="allowSimultaneousConversations"/> is set.</summary>
    public BaseConversation Conversation(TextAsset conversationXmlFile, bool deferStart = false, bool grove = false)
    {
        if (dialogRunning && !allowSimultaneousConversations) return null;
        Log.Info($"[CLV] {TimeUtils.Elapsed()} Dialog: {conversationXmlFile.Name}");
        DebugManager.Log($"Starting conversation {conversationXmlFile.Name}.xml", DebugMask.Dialog);

        // Parse the file first: if it has a mistake, nothing must stay behind.
        var conversation = ConversationFactory(grove);
        conversation.ParseConversationXml(conversationXmlFile);
        new Node("_Conversation") { layer = ScreenManager.layer }.Add(conversation);

        GameStateManager.SetGameVar("temp:dialog-running", true);
        dialogRunning = true;
        if (activeConversations.Count == 0)
        {
            readingStartTime = Clock.Time;
            conversation.trackReadingSpeed = true;
        }
        activeConversations.Add(conversation);
        if (activeConversations.Count == 1) EventManager.TriggerEventSafely("start-conversation");
        if (!deferStart) conversation.StartConversation();
        return conversation;
    }

    public void RemoveConversation(BaseConversation conversation)
    {
        activeConversations.Remove(conversation);
        conversation.node.Destroy();
        if (activeConversations.Count > 0) return;
        var action = Actor.current.OrNull()?.activeAction.OrNull() as DialogAction;
        EventManager.TriggerEventSafely("end-conversation");
        // If another listener of the event has failed, the action may not have been notified. A listener may also have started a new action, which must go on.
        action.OrNull()?.Release();
        dialogRunning = false;
        GameStateManager.SetGameVar("temp:dialog-running", false);
    }

    /// <summary>Returns the lines of a dialog scene in another conversation file.</summary>
    public List<DialogLine> IncludeLines(string file, string scene)
    {
        var document = XmlUtils.Parse(conversationLookup[file]);
        var found = document.SelectNodes("//scene").Cast<XmlNode>().FirstOrDefault(node => node.GetAttribute("name", null) == scene)
            ?? throw new XmlException($"{file} has no scene \"{scene}\"");
        return [.. found.SelectNodes(".//line").Cast<XmlNode>().Select(DialogLine.FromXmlNode)];
    }

    public void DebugEndConversation()
    {
        EventManager.TriggerEventSafely("debug-end-conversation");
        if (!dialogRunning) return;
        // Skip conversations that are over already.
        foreach (var conversation in activeConversations.FindAll(c => !c.done))
        {
            conversation.StopCoroutines();
            StartCoroutine(conversation.End(true));
        }
    }

    /// <summary>Whether the player has to choose from several options.</summary>
    public bool IsAwaitingChoice => activeConversations.Exists(conversation => conversation.IsAwaitingChoice && !conversation.done);

    public bool AnyValidOptions(List<DialogOption> options) => options.Exists(option => option.IsValid);

    public int GetColumnWidthFromResolution() => Devices.Display.Width > 1151 ? DialogColumnWidth.Normal : DialogColumnWidth.Narrow;
}

/// <summary>Widths of a conversation's text, in columns.</summary>
public static class DialogColumnWidth
{
    public const int Narrow = 41, Normal = 61, HalfNormal = 30, HalfNarrow = 20;
}
