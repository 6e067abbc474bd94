namespace Engine;

/// <summary>Reads content/Scenes/NAME/scene.xml.</summary>
public static class SceneFiles
{
    static string GetPath(string name) => $"Scenes/{name}/scene.xml";

    public static IEnumerable<string> Names => Resources.Files.Paths.Where(p => p.StartsWith("Scenes/") && p.EndsWith("/scene.xml")).Select(p => p.Split('/')[1]);

    public static bool Exists(string name) => Resources.Files.GetFile(GetPath(name)) != null;

    /// <summary>Reads the file and returns the action that builds its nodes, or null if there is no such scene.</summary>
    public static Action GetBuilder(string name)
    {
        if (Resources.Files.GetFile(GetPath(name)) is not { } file) return null;
        var root = ContentDocument.Parse(file);
        return () =>
        {
            Resources.Scene = name;
            try
            {
                Templates.scene = new ContentDocument(file.Path);
                new SceneReader().ReadScene(new Entry(root, Templates.scene));
            }
            finally
            {
                Resources.Scene = null;
            }
        };
    }
}
