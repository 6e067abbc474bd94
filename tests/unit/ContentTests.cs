/*
 * Runs ContentCheck and the search for untranslated texts, and checks the messages, which start
 * with file and line. ContentTests reads the game's real content, ContentCheckTests a few files of
 * its own, and ContentMistakeTests a copy of the real content in which files are added or replaced
 * by faulty ones. The last two write their files through ContentStage, which points
 * Resources.Folder to a temporary folder. Tests that run the check clear the inherited errors
 * afterwards, so only the returned list decides.
 */
namespace Tests;

public class ContentTests : TestStage
{
    /// <summary>Reads the game's own content, and expects no mistake in it.</summary>
    [Fact]
    public void ContentHasNoErrors()
    {
        var problems = ContentCheck.Run();
        errors.Clear();
        // The message holds all problems, so one failed run shows everything that has to be
        // corrected.
        Assert.True(problems.Count == 0, "\n" + string.Join("\n", problems));
    }

    [Fact]
    public void TitlesOfActsAndScenesAreListedAsUntranslated()
    {
        // The language has no strings, so every text that can be translated counts as
        // untranslated, and a missing title means that the search overlooks it.
        string untranslated = string.Join("\n", Clv.UntranslatedTexts.FindIn(new Clv.LocLanguage { name = "empty", strings = new TextAsset("Empty", "") }));
        foreach (string title in (string[])["Manifest.json|1: Act I", "Manifest.json|2: ACT I", "Manifest.json|3: The_Twelfth_Car", "Manifest.json|71: "])
            Assert.Contains(title, untranslated);
    }

    [Fact]
    public void UntranslatedTextsAreListedWithTheirLine()
    {
        var untranslated = Clv.UntranslatedTexts.FindIn(new Clv.LocLanguage { name = "empty", strings = new TextAsset("Empty", "") });
        // A line number of 0 would mean that a text was found but not its place in the file.
        Assert.DoesNotContain(untranslated, text => text.Contains(":0: "));
    }
}

public class ContentCheckTests : ContentStage
{
    [Fact]
    public void MistakesAreReportedWithFileAndLine()
    {
        // The clip animates "Door", which exists below the node House, and "Dor", which does not.
        // Such mistakes show only when a ClipPlayer uses the clip, so the scene below plays it on
        // House.
        Write("Clips/Door.txt", "clip Open 1\n Door.turn.y 0: 0 1: 90\n Dor.turn.x 0: 1\n event 1 OnOpnd");
        Write("Clips/Bad.txt", "clip Bad one");
        Write("Templates/RedLamp.xml", "<template><node><Light colour='red'/></node></template>");
        Write("Scenes/Broken/scene.xml", "<scene>");
        Write("Scenes/House/scene.xml", "<scene><node name='House'><ClipPlayer clips='Open'/>\n<node name='Door'><SoundSource clip='Creak'/></node></node></scene>");
        string[] expected =
        [
            "Clips/Bad.txt:1: \"one\" is not a number",
            "Templates/RedLamp.xml:1: There is no colour \"red\"",
            "Scenes/Broken/scene.xml:1: ",
            "Scenes/House/scene.xml:2: There is no Sound \"Creak\"",
            "Clips/Door.txt:1: There is no \"Dor.turn\" below /House, did you mean \"Door\"?",
            "Clips/Door.txt:1: no component of /House has the method \"OnOpnd\" that the clip \"Open\" calls",
        ];
        var found = ContentCheck.Run();
        errors.Clear();
        // Equal counts together with the check below mean that nothing else is reported. The order
        // does not matter.
        Assert.True(expected.Length == found.Count, string.Join("\n", found));
        Assert.All(expected, line => Assert.Contains(found, f => f.StartsWith(line)));
    }
}

/// <summary>Mistakes in a copy of the game's own content, without its scenes.</summary>
public class ContentMistakeTests : ContentStage
{
    public ContentMistakeTests()
    {
        // Takes the part of the assembly's path before the first "tests", and expects the folder
        // "content" there. A folder further up with "tests" in its name would break this.
        string contentFolder = Path.Combine(Path.GetDirectoryName(typeof(ContentMistakeTests).Assembly.Location).Split("tests")[0], "content");
        // "Languages/german.xml" has two parts and is copied, while a file in "Languages/german/"
        // has three and is not. Everything is copied as text.
        foreach (string file in Directory.EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories))
            // Leaves out the scenes, and the texts in the folders of the languages.
            if (Path.GetRelativePath(contentFolder, file) is var path && !path.StartsWith("Scenes") && !(path.StartsWith("Languages") && path.Split(Path.DirectorySeparatorChar).Length > 2)) Write(path, File.ReadAllText(file));
        // A small valid scene, so that the checks have one to work on. Tests may replace it.
        Write("Scenes/Trial/scene.xml", "<scene>\n<include file='Shared/Managers.xml'/></scene>");
    }

    /// <summary>
    /// The mistakes are intended, so errors is emptied before the base classes finish. The
    /// variables can be loaded again only after base.Dispose, which points Resources.Folder back to
    /// the game's content.
    /// </summary>
    public override void Dispose()
    {
        errors.Clear();
        base.Dispose();
        // The variables of the copied files are still loaded.
        Clv.GameVariableValidator.LoadGameVariables();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Unlike the test with its own small content, this allows further problems, and compares only
    /// the beginning of each message. On failure it shows everything that was found.
    /// </summary>
    static void Expect(params string[] expected)
    {
        var found = ContentCheck.Run();
        Assert.All(expected, line => Assert.True(found.Exists(f => f.StartsWith(line)), $"{line}\nis not among\n{string.Join("\n", found)}"));
    }

    [Fact]
    public void MisspeltNamesAreReportedInAllFileTypes()
    {
        Write("Scenes/Trial/scene.xml", """
            <scene>
              <include file="Shared/Managers.xml" act="ActOne" conversations="Trial" scripts="Opening"/>
              <node name="Sign" tag="Plyer"><ClipPlayer clips="Swign, A"/><SoundSource clip="Bel"/>
                <Actor><labels text="${dog-nam}" condition="met-jospeh" tid="Trial|1"/></Actor>
                <DialogAction symbol="Tlak" conversation="Trial" lockEvent="sing" lockBlocking="Main Enabel Sign"/>
                <TravelToSceneAction symbol="Exit" destinationSceneName="GasStaton"/>
                <EventConditionalObject enableEvent="lamp-onn"/>
              </node>
              <box material="Glwo"/>
              <node><SdfText text="OPEN"/></node>
              <node><SdfText text="OPEN" size="9" wraps="no"/><LocText tid="Trial|2" availableSize="1 2"/></node>
            </scene>
            """);
        // "Trial|1" is also the identifier of the labels in the scene above, with another text, so
        // it is reported as ambiguous.
        Write("Scenes/Trial/Conversations/Trial.xml", "<conversation>\n<scene name='intro' nextScene='edn'><line tid='Trial|1'>Evening.</line></scene></conversation>");
        // The highest identifier in use is 3, so the check proposes 4 for "Go" and 5 for "Night.".
        // The line that consists only of a variable needs no translation, and takes no number.
        Write("Conversations/Loose.xml", "<conversation>\n<scene name='intro' endText='Go'><line tid='Loose.xml|3'>Evening.</line>\n<line>${one:dog-name}</line><line>Night.</line></scene></conversation>");
        Write("Scenes/Trial/Scripts/Opening.txt", "Main LoadScene Trail");
        Write("Scenes/Trial/Sounds/Trial.xml", "<sounds>\n<sound name='A'/>\n<sound name='B' length='1'><tone pich='A4'/></sound></sounds>");
        Write("Scenes/Trial/Materials/Trial.xml", "<materials>\n<material name='A' shader='Solod'/>\n<material name='B' _MainTex='Hnad' _Albdo='1'/></materials>");
        Write("Scenes/Trial/Characters/Trial.xml", "<character>\n<hta/></character>");
        Write("Scenes/Trial/Clips/Trial.txt", "clip A 1\n Sign.trun.x 0: 1");
        // The last text has a valid identifier, but uses a variable that its English text
        // "Evening." does not contain.
        Write("Languages/german.xml", "<language displyName='x'>\n<text>a</text>\n<text tid='Menus.json|999'>b</text>\n<text tid='Loose.xml|3'><i>Abend</i>, ${one:dog-name}</text></language>");
        // The file itself has no mistake. It adds a language that three source files do not list,
        // so these messages have no line number.
        Write("Languages/danish.xml", "<language displayName='Dansk'/>");
        Write("Bookmarks/Trial.bookmark.xml", "<bookmark name='A' act='one' scene='GasStaton'>\n<variable name='met-jospeh' value='true'/></bookmark>");
        Write("ConditionExpansions.xml", "<expansions>\n<expansion name='a' condition='one:met-jospeh'/></expansions>");
        Write("ConditionGroups.xml", "<conditionGroups><conditionGroup name='a'>\n<condition>one:met-jospeh</condition></conditionGroup></conditionGroups>");
        Write("ziruvodo.xml", "<notes>\n<note id='a' gamevar='none:note-lnes'/></notes>");
        // ANN and BEN share an identifier, which is reported once, at the first of them. KIM has
        // none.
        Write("SpeakerNames.json", "{ \"values\": [\n{ \"us\": \"ANN\", \"tid\": \"a|1\" }, { \"us\": \"BEN\", \"tid\": \"a|1\" },\n{ \"us\": \"KIM\" }] }");
        Write("VariableTextTids.json", "{ \"values\": [\n{ \"variableName\": \"one:dog-nam\", \"values\": [{ \"us\": \"Rex\" }] }] }");
        Write("ScrambleTemplates.json", "{ \"values\": [\n{ \"templateId\": \"Trial.xml|weather\", \"us\": \"Rain.\" }] }");
        Write("Menus/MainMenu.txt", "");
        // Commands separated by a semicolon are checked one by one, so "Exti" and "Sett" are both
        // found. "Sond" is compared with all menus, even "Sound", which is defined later. That
        // menu has no parent, so its "[PARENT]" leads nowhere.
        Write("Menus/Trial.json", """
            { "menus": [ { "name": "Root", "parent": "Rot", "enter": ["|GetVolme", "[m] Enter Sond"], "widgets": [
              { "type": "Toggel" },
              { "type": "Enum", "options": ["|Chosen:Volume"], "condition": "met-jospeh" },
              { "type": "Button", "blocking": ["[m] Exti; Menu Sett a b", "[m] Enter [PARENT]"] } ] },
              { "name": "Sound", "enter": ["[m] Enter [PARENT]"] } ] }
            """);
        Expect(
            "Scenes/Trial/scene.xml: This scene belongs to \"one\", but Manifest.json does not list it",
            "Scenes/Trial/scene.xml:3: There is no known tag called \"Plyer\", did you mean \"Player\"?",
            "Scenes/Trial/scene.xml:3: There is no clip \"Swign\"",
            "Scenes/Trial/scene.xml:3: There is no Sound \"Bel\"",
            "Scenes/Trial/scene.xml:4: Couldn't find variable/aggregate named 'dog-nam', did you mean \"one:dog-name\"?",
            "Scenes/Trial/scene.xml:4: Couldn't find variable/aggregate named 'met-jospeh'",
            "Scenes/Trial/scene.xml:5: There is no symbol called \"Tlak\", did you mean \"Talk\"?",
            "Scenes/Trial/scene.xml:5: Nothing listens to the event \"sing\"",
            "Scenes/Trial/scene.xml:5: There is no script command \"Enabel\", did you mean \"Enable\"?",
            "Scenes/Trial/scene.xml:6: There is no scene in Manifest.json called \"GasStaton\", did you mean \"GasStation\"?",
            "Scenes/Trial/scene.xml:6: The connection from \"Trial\" to \"GasStaton\" has no condition",
            "OpenWays.txt:3: There is no connection without a condition from \"Overworld\" to \"GasStation\"",
            "Scenes/Trial/scene.xml:7: Nothing raises the event \"lamp-onn\", did you mean \"lamp-on\"?",
            "Scenes/Trial/scene.xml:9: There is no material \"Glwo\", did you mean \"Glow\"?",
            "Scenes/Trial/scene.xml:10: \"OPEN\" can't be translated without",
            "Scenes/Trial/scene.xml:11: \"OPEN\" needs",
            "Scenes/Trial/Conversations/Trial.xml:2: There is no scene called \"edn\"",
            "Conversations/Loose.xml:2: \"Go\" can't be translated without endTextTid=\"Loose.xml|4\"",
            "Conversations/Loose.xml:3: \"Night.\" can't be translated without tid=\"Loose.xml|5\"",
            "Scenes/Trial/Scripts/Opening.txt:1: There is no scene called \"Trail\", did you mean \"Trial\"?",
            "Scenes/Trial/Sounds/Trial.xml:2: The sound \"A\" needs a length",
            "Scenes/Trial/Sounds/Trial.xml:3: There is no \"pich\" in sounds",
            "Scenes/Trial/Materials/Trial.xml:2: There is no shader called \"Solod\", did you mean \"Solid\"?",
            "Scenes/Trial/Materials/Trial.xml:3: There is no texture \"Hnad\"",
            "Scenes/Trial/Materials/Trial.xml:3: There is no value in any shader called \"_Albdo\", did you mean \"_Albedo\"?",
            "Scenes/Trial/Characters/Trial.xml:2: CharacterModel has no \"hta\", did you mean \"hat\"?",
            "Scenes/Trial/Clips/Trial.txt:1: There is no \"Sign.trun\"",
            "Languages/german.xml:1: LocLanguage has no \"displyName\"",
            "Languages/german.xml:2: This text needs a \"tid\"",
            "Languages/german.xml:3: There is no English text with the identifier \"Menus.json|999\"",
            "Languages/german.xml:4: The English text has no ${one:dog-name}",
            "Languages/danish.xml: LanguageNames.cs does not list \"danish\"",
            "Languages/danish.xml: LanguageSelect_Modern.cs does not list \"danish\"",
            "Languages/danish.xml: UserID.cs does not list \"danish\"",
            "Bookmarks/Trial.bookmark.xml:1: There is no scene in Manifest.json called \"GasStaton\"",
            "Bookmarks/Trial.bookmark.xml:2: Couldn't find variable/aggregate named 'met-jospeh'",
            "ConditionExpansions.xml:2: Couldn't find",
            "ConditionGroups.xml:2: Couldn't find",
            "ziruvodo.xml:2: Couldn't find variable/aggregate named 'none:note-lnes'",
            "Scenes/Trial/scene.xml:4: \"Trial|1\" identifies several texts: Evening., ",
            "SpeakerNames.json:2: \"a|1\" identifies several texts: ANN, BEN",
            "SpeakerNames.json:3: \"KIM\" can't be translated without",
            "VariableTextTids.json:2: Couldn't find",
            "ScrambleTemplates.json:2: There is no template called \"Trial.xml|weather\"",
            "Menus/MainMenu.txt: This menu has no texts",
            "Menus/Trial.json:1: There is no menu called \"Rot\", did you mean \"Root\"?",
            "Menus/Trial.json:1: There is no [Menu.Method] called \"GetVolme\"",
            "Menus/Trial.json:1: There is no menu called \"Sond\", did you mean \"Sound\"?",
            "Menus/Trial.json:2: There is no type of row called \"Toggel\", did you mean \"Toggle\"?",
            "Menus/Trial.json:3: No method \"Chosen\" takes 1 arguments and returns a list",
            "Menus/Trial.json:3: Couldn't find variable/aggregate named 'met-jospeh'",
            "Menus/Trial.json:4: No component has the method \"Exti\"",
            "Menus/Trial.json:4: There is no script command called \"Sett\", did you mean \"Set\"?",
            "Menus/Trial.json:5: The menu \"Sound\" has no parent");
    }

    /// <summary>
    /// The last case breaks several files at once: a file that can't be read must not keep the
    /// others from being reported.
    /// </summary>
    [Theory]
    [InlineData("gameVariables.xml")]
    [InlineData("ConditionExpansions.xml")]
    [InlineData("Manifest.json")]
    [InlineData("SpeakerNames.json")]
    [InlineData("VariableTextTids.json", "ziruvodo.xml", "Bookmarks/Trial.bookmark.xml", "Languages/german.xml", "Sounds/Road.xml")]
    public void TruncatedFileIsReportedWithLine(params string[] files)
    {
        // Both texts go wrong on their second line: the JSON closes a list with a brace, and the
        // XML ends inside a tag. What follows the line number is left open, as it depends on the
        // parser.
        foreach (string file in files) Write(file, file.EndsWith(".json") ? "{\n\"acts\": [}" : "<top>\n<act");
        Expect([.. files.Select(file => file + ":2: ")]);
    }
}
