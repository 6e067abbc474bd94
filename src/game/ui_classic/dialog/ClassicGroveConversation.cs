namespace Clv;

/// <summary>One of two conversations that are shown side by side, without windows of their own. The location positions their texts, and closes them together.</summary>
public class ClassicGroveConversation : ClassicConversation
{
    /// <summary>Opacity of the text while the conversation does not have the focus.</summary>
    const float UnfocusedOpacity = 0.5f;
    /// <summary>Change of the opacity per second when the focus moves.</summary>
    const float FadeSpeed = 4;

    protected override void Update()
    {
        if (area.Exists()) area.secondaryOpacityFactor = Motion.MoveTowards(area.secondaryOpacityFactor, IsFocused ? 1 : UnfocusedOpacity, Clock.Delta * FadeSpeed);
    }

    public override void SetUpComponents()
    {
        // On a node of its own, because the text still fades out after the conversation has been removed.
        area = new Node("Text").Add<GroveTextArea>();
        area.queue = RenderQueue;
        area.goToEndAfterReflow = true;
        area.opacity = 0;
        area.Hide();
    }

    public override void ApplyWindowConfig(DialogWindowConfig config) { }
    public override void UpdateWindowLines(int lineCount) { }
    public override void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer) { }

    public override IEnumerator<Wait> AnimateOpening()
    {
        yield return null;
        area.Show();
        while (area.opacity < 1) yield return null;
    }

    public override IEnumerator<Wait> CleanUp()
    {
        area.Hide();
        while (area.opacity > 0) yield return null;
        area.node.Destroy();
    }

    /// <summary>The text stays visible until the other conversation has ended as well.</summary>
    public override IEnumerator<Wait> End(bool debug)
    {
        area.Clear();
        FinishConversation(debug);
        yield return null;
    }

    public override void Focus()
    {
        IsFocused = area.linksAreSelectable = true;
        Gamepad.Add(area);
        StartCoroutine(EnableClicksAfterRelease());
    }

    /// <summary>Waits for the release first: a press that moved the focus to this conversation must not continue it as well.</summary>
    IEnumerator<Wait> EnableClicksAfterRelease()
    {
        do yield return null;
        while (Pointer.enabled && Pointer.pressed);
        clickAnywhere = IsFocused;
    }

    public override void Unfocus()
    {
        IsFocused = area.linksAreSelectable = clickAnywhere = false;
        Gamepad.Remove(area);
    }

    public override void SetContentPosition(Vector3 newPos) => area.node.Position = newPos;
}
