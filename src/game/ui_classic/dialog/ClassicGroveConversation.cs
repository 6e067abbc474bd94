namespace Clv;

/// <summary>One of two typed conversations that stand side by side, without a window of their own. Whoever holds them places their texts, and ends them together.</summary>
public class ClassicGroveConversation : ClassicConversation
{
    /// <summary>What is left of the letters while the other one is read, and how fast they change.</summary>
    const float dim = 0.5f, speed = 4;

    protected override void Update()
    {
        if (area.Exists()) area.secondaryOpacityFactor = Motion.MoveTowards(area.secondaryOpacityFactor, IsFocused ? 1 : dim, Clock.Delta * speed);
    }

    public override void SetUpComponents()
    {
        // The text may fade when its conversation is over.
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

    /// <summary>What was said stays until the other one is done as well.</summary>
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
        StartCoroutine(ClickOnceReleased());
    }

    /// <summary>The touch that turns to a conversation does not go on in it as well.</summary>
    IEnumerator<Wait> ClickOnceReleased()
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
