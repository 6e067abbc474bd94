namespace Tests;

public class ContentTests : TestStage
{
    /// <summary>Every scene, template, clip, figure, material, sound and text, with all that they name.</summary>
    [Fact]
    public void EverythingInContentIsWhatItSays()
    {
        var problems = ContentCheck.Run();
        errors.Clear();
        Assert.True(problems.Count == 0, "\n" + string.Join("\n", problems));
    }
}

public class ContentCheckTests : ContentStage
{
    [Fact]
    public void MistakesAreToldByFileAndLineInOneList()
    {
        Write("Clips/Door.txt", "clip Open 1\n Door.turn.y 0: 0 1: 90\n Dor.turn.x 0: 1\n event 1 OnOpnd");
        Write("Clips/Bad.txt", "clip Bad one");
        Write("Templates/RedLamp.xml", "<template><node><Light colour='red'/></node></template>");
        Write("Scenes/Broken/scene.xml", "<scene>");
        Write("Scenes/House/scene.xml", "<scene><node name='House'><ClipPlayer clips='Open'/>\n<node name='Door'><SoundSource clip='Creak'/></node></node></scene>");
        string[] expected =
        [
            "Clips/Bad.txt:1: \"one\" is no number",
            "Templates/RedLamp.xml:1: There is no colour \"red\"",
            "Scenes/Broken/scene.xml:1: ",
            "Scenes/House/scene.xml:2: There is no Sound \"Creak\"",
            "Clips/Door.txt:1: There is no \"Dor.turn\" below /House, did you mean \"Door\"?",
            "Clips/Door.txt:1: nobody on /House has the operation \"OnOpnd\" that \"Open\" calls",
        ];
        var found = ContentCheck.Run();
        errors.Clear();
        Assert.True(expected.Length == found.Count, string.Join("\n", found));
        Assert.All(expected, line => Assert.Contains(found, f => f.StartsWith(line)));
    }
}
