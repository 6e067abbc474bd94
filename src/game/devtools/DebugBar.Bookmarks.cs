/*
 * Lists the debug bar's entries for the current step, which actData and sceneData hold: acts while
 * both are null, scenes once an act is chosen, bookmarks once a scene is chosen too. Choosing an
 * entry only changes these fields or loads a bookmark, so the entries must be requested again to
 * show the next step.
 */
namespace Clv;

// Opens any moment of the story in three steps: act, scene, bookmark.
public partial class DebugBar
{
    List<DebugBookmark> bookmarks;
    ActData actData;
    SceneData sceneData;

    string BookmarkPath => "/ " + string.Join(" / ", new[] { actData?.shortActName, sceneData?.sceneName }.Where(name => name != null));

    IEnumerable<DebugEntry> GetBookmarkEntries()
    {
        // Loaded on the first request and kept from then on.
        bookmarks ??= LoadBookmarks();
        // Acts with a negative order come last: 2, -1, 1 is listed as 1, 2, -1.
        if (actData == null) return GameStateManager.manifest.acts.OrderBy(a => a.order < 0 ? int.MaxValue : a.order)
            .Select(act => new DebugEntry(act.actName == "none" ? "miscellaneous" : act.shortActName, () => actData = act));
        var entries = sceneData == null
            ? bookmarks.Where(b => b.act == actData.actName).Select(b => b.scene).Distinct().Order()
                .Select(scene => new DebugEntry(scene, () => sceneData = actData.GetScene(scene), () => Stage.HasScene(scene)))
            : bookmarks.Where(b => b.scene == sceneData.sceneName)
                .Select(bookmark => new DebugEntry(bookmark.ShortName(), () => Load(bookmark)));
        return entries.Prepend(new DebugEntry("Back", HandleBackButton));
    }

    void HandleBackButton()
    {
        // Goes up one step at a time, so the scene is cleared before the act.
        if (sceneData != null) sceneData = null;
        else actData = null;
    }

    static void Load(DebugBookmark bookmark)
    {
        GameStateManager.bookmark = bookmark;
        bookmark.LoadBookmark();
    }

    /// <summary>Every scene can be started. Some also have stored bookmarks.</summary>
    static List<DebugBookmark> LoadBookmarks()
    {
        var stored = Resources.GetTexts("Bookmarks").Where(t => t.Name.EndsWith(".bookmark")).Select(t => DebugBookmark.FromText(t.Text, t.Path)).Where(b => b.runtime);
        var starts = GameStateManager.manifest.acts.SelectMany(act => act.scenes).Select(scene => new DebugBookmark("Start", scene.actName, scene.sceneName, -1));
        return [.. stored.Concat(starts).Order()];
    }
}
