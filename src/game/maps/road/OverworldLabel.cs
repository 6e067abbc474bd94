/*
 * Keeps the titles of the road sections that the truck is in, and shows one of them. A shown title
 * stays until its own section is left: where A and B overlap, the label changes from A to B only
 * when A is popped.
 */
namespace Clv;

/// <summary>Shows the name of the road that the truck is on.</summary>
public class OverworldLabel : VexelBehavior
{
    [Singleton] public static OverworldLabel main;
    public List<StringToLocalize> titleStack = [];
    public StringToLocalize currentTitle = new("", "");
    public bool ready;

    protected override void Start() => StartCoroutine(TimeUtils.DelayOneFrame(() => ready = true));

    public void PushTitle(StringToLocalize title)
    {
        // Sections push their title repeatedly while the truck is in them. A second entry would
        // survive the single Remove in PopTitle.
        if (!titleStack.Contains(title)) titleStack.Add(title);
        if (currentTitle.us == "" && ready) SetTitle(title);
    }

    public void PopTitle(StringToLocalize title)
    {
        if (!titleStack.Remove(title)) return;
        if (titleStack.Count == 0) SetTitle(new StringToLocalize("", ""));
        else if (title == currentTitle) SetTitle(titleStack[^1]);
    }

    public void SetTitle(StringToLocalize title)
    {
        currentTitle = title;
        var subtitler = Subtitler.main;
        subtitler.ClearSound(false);
        subtitler.Set(LocUtility.ToUpper(LocManager.main.Loc(title.us, title.tid)), subtitler.layer_area_label, float.PositiveInfinity);
        subtitler.SetDebugLocData(title.us, title.tid);
    }
}
