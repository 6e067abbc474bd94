/*
 * Makes its own node the target for the area's messages, then fills the area before the window may
 * open.
 */
namespace Clv;

/// <summary>Shows a text in a Classic window, typed or at once.</summary>
public class TextTest : Behaviour
{
    public TextWindow window;
    public TextAsset text;
    public bool autostart, immediate;

    protected override void Start()
    {
        window.area.messages = node;
        // Drops a single line break at the end; of two, one stays.
        string shownText = text.Text.EndsWith('\n') ? text.Text[..^1] : text.Text;
        if (immediate) window.area.Write(shownText);
        else window.area.Queue(shownText);
        if (autostart) window.Open();
    }

    public void Follow(string link) => DebugManager.Log(link);

    public IEnumerator<Wait> Dialog()
    {
        yield return null;
    }
}
