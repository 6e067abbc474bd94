using System.Globalization;
using System.Xml;

namespace Clv;

/// <summary>A point of the story to start from: an act, a scene and variables.</summary>
public class DebugBookmark : IComparable<DebugBookmark>
{
    static int nextId;

    public readonly int id = ++nextId;
    /// <summary>The <see cref="DebugBar"/> shows the part after the last "/".</summary>
    public readonly string name;
    public readonly string act, scene;
    /// <summary>Position among the bookmarks of the same scene.</summary>
    public readonly int order;
    /// <summary>Whether the <see cref="DebugBar"/> offers the bookmark.</summary>
    public readonly bool runtime;
    public readonly OrderedDictionary<string, string> variables = [];
    public readonly List<string> includedScenes = [];
    public string gps_sceneNameToLoad;
    public bool gps_showTitles;

    public DebugBookmark(string name, string act, string scene, int order = 0, bool runtime = true)
    {
        this.name = name;
        this.act = act;
        this.scene = scene;
        this.order = order;
        this.runtime = runtime;
    }

    public static DebugBookmark FromText(string text, string path = null) => FromXml(XmlUtils.Parse(text.Trim(), path).DocumentElement);
    public static DebugBookmark FromPath(string path) => FromText(File.ReadAllText(path), path);

    public static DebugBookmark FromXml(XmlElement bookmarkNode)
    {
        string order = bookmarkNode.GetAttribute("order");
        var bookmark = new DebugBookmark(GetRequired(bookmarkNode, "name"), GetRequired(bookmarkNode, "act"), GetRequired(bookmarkNode, "scene"),
            order == "" ? 0 : int.Parse(order, CultureInfo.InvariantCulture), bookmarkNode.GetAttribute("runtime") != "false");
        foreach (XmlElement variable in bookmarkNode.SelectNodes("variable"))
            bookmark.variables[GetRequired(variable, "name")] = GetRequired(variable, "value");
        bookmark.includedScenes.Add(bookmark.scene);
        foreach (XmlElement included in bookmarkNode.SelectNodes("includeScene"))
            bookmark.includedScenes.Add(included.GetAttribute("name"));
        if (bookmarkNode.HasAttribute("GlobalPersistentState.sceneNameToLoad"))
            bookmark.gps_sceneNameToLoad = bookmarkNode.GetAttribute("GlobalPersistentState.sceneNameToLoad");
        bookmark.gps_showTitles = bookmarkNode.GetAttribute("GlobalPersistentState.showTitles") == "true";
        return bookmark;
    }

    static string GetRequired(XmlElement element, string attribute)
        => element.HasAttribute(attribute) ? element.GetAttribute(attribute) : throw new FormatException($"A bookmark's {element.Name} has no {attribute}");

    public void WriteXml(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path)));
        using var writer = XmlWriter.Create(path, new XmlWriterSettings { Indent = true });
        writer.WriteStartElement("bookmark");
        writer.WriteAttributeString("name", name);
        writer.WriteAttributeString("act", act);
        writer.WriteAttributeString("scene", scene);
        foreach (var (variable, value) in variables)
        {
            writer.WriteStartElement("variable");
            writer.WriteAttributeString("name", QualifyName(variable));
            writer.WriteAttributeString("value", value);
            writer.WriteEndElement();
        }
        writer.WriteEndElement();
    }

    public string ShortName() => name[(name.LastIndexOf('/') + 1)..];

    /// <summary>Sorts by act, scene, order and first letter. From order 10 on, bookmarks mix with those of the next scene, and from the eleventh scene of an act on, with those of the next act. Bookmarks whose scene is not in the manifest come first.</summary>
    public int CompareTo(DebugBookmark other) => SortKey().CompareTo(other.SortKey());

    int SortKey()
    {
        if (!GameStateManager.manifest.actLookup.TryGetValue(act, out var data)) return -1;
        int index = Array.FindIndex(data.scenes, s => s.sceneName == scene);
        if (index < 0) return -1;
        return (data.order + 1) * 100000 + (index + 1) * 10000 + (order + 1) * 1000 + ShortName().FirstOrDefault();
    }

    /// <summary>Clears the active save slot and starts it from this bookmark.</summary>
    public void LoadBookmark()
    {
        if (!Stage.HasScene(scene))
        {
            Log.Warning($"The bookmark \"{name}\" leads to \"{scene}\", which does not exist");
            return;
        }
        var slot = GlobalPersistentState.saveGame;
        slot.CreateEmptyGameState();
        GlobalPersistentState.sceneNameToLoad = gps_sceneNameToLoad;
        GlobalPersistentState.showTitles = gps_showTitles;
        LoadVariables();
        slot.Commit();
        slot.WriteGameStateToSaveFile();
        Stage.LoadScene(scene);
    }

    public void LoadVariables()
    {
        GameStateManager.SetGameVar(act + ":current-scene-name", scene);
        foreach (var (variable, value) in variables) GameStateManager.SetGameVar(QualifyName(variable), value);
    }

    string QualifyName(string variable) => variable.Contains(':') ? variable : act + ":" + variable;
}
