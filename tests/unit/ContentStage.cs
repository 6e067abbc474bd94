namespace Tests;

/// <summary>Base class of tests with their own content. It is written to a temporary folder, and found like the game's.</summary>
public abstract class ContentStage : TestStage
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
    readonly string originalFolder = Resources.Folder;

    protected ContentStage() => Resources.Folder = folder;

    public override void Dispose()
    {
        Resources.Folder = originalFolder;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    protected void Write(string path, string text)
    {
        path = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        File.WriteAllText(path, text);
        Resources.Folder = folder;
    }

    protected void Enter(string scene)
    {
        Write("Scenes/Test/scene.xml", scene);
        Assert.True(Stage.Enter("Test"));
    }
}
