/*
 * Checks saving against real files: restarts, damaged, locked or replaced files, conflicts between
 * several writers, migration and blocked saving. Most cases set dog-name to a recognisable word,
 * save, tamper with the files and call Restart, which reads the disk before it begins the story
 * again. The names in the slots or the raw file contents then show whose progress survived. A slot
 * has its main file, a ".previous" copy and, after trouble, files ending in ".damaged" or
 * ".other".
 */
using Clv;
using static Clv.GameStateManager;

namespace Tests.State;

public class SaveTests : StoryStage
{
    /// <summary>Simulates a restart of the game.</summary>
    static void Restart()
    {
        // The files must be read first, since Begin resumes from the slots in memory. Progress
        // that was not written is lost here, as in a real restart.
        SaveGame.InitSavesFromDisk();
        Begin();
    }

    [Fact]
    public void SlotIsRestoredAfterRestart()
    {
        Begin();
        // The dog's name contains characters that XML has to escape, and the temp variable must
        // not reach the file.
        ApplyVariableChange("lamp-given=true,dog-name=<Sunday> & Co.,temp:scratch=1");
        Assert.True(Save());
        string written = System.IO.File.ReadAllText(GetPath("save.clv"));
        Assert.StartsWith("""
            <?xml version="1.0" encoding="utf-8"?>
            <!--Warning: spoilers below. Happy hacking.-->
            <save>
              <act name="none">
                <variable name="blank" value="false" />
            """, written);
        Assert.DoesNotContain("scratch", written);
        Restart();
        // Act number and scene name were never set here: saving records them itself.
        Assert.Equal("true <Sunday> & Co. 1 GasStation", $"{GetGameVar("lamp-given")} {GetGameVar("dog-name")} {GetGameVar("none:save-act-number")} {GetGameVar("none:save-scene-name")}");
        Assert.True(SaveGame.slot_1.GetGameVar("none:blank").ToBoolean());
    }

    [Fact]
    public void InterruptedWriteKeepsPreviousSave()
    {
        Begin();
        SetGameVar("dog-name", "Sunday");
        Save();
        // XML does not allow this code point: writing stops in the middle of the file.
        SetGameVar("dog-name", "\u0001");
        // The failed attempt must report false and leave the finished file alone. After the
        // restart only the disk counts, not the unwritable name in memory.
        Assert.False(Save());
        Restart();
        Assert.Equal("Sunday", GetGameVar("dog-name").stringValue);
    }

    [Theory]
    [InlineData("<save><act name=\"one\"><varia")]
    [InlineData("<save><act name=\"one\"><variable name=\"dog-name\"/></act></save>")]
    [InlineData("")]
    public void DamagedSaveFallsBackToPreviousCopy(string damaged)
    {
        Begin();
        SetGameVar("dog-name", "Sunday");
        Save();
        SetGameVar("dog-name", "Ferry");
        // The second save moves "Sunday" to the previous copy and puts "Ferry" into the main file,
        // so the name reveals which of the two was read.
        Save();
        System.IO.File.WriteAllText(GetPath("save.clv"), damaged);
        Restart();
        Assert.Equal("Sunday", GetGameVar("dog-name").stringValue);
        // The damaged file never becomes the previous version.
        SetGameVar("dog-name", "Ferry");
        Save();
        System.IO.File.WriteAllText(GetPath("save.clv"), damaged);
        Restart();
        Assert.Equal("Sunday", GetGameVar("dog-name").stringValue);
        foreach (string file in Directory.GetFiles(folder)) System.IO.File.WriteAllText(file, damaged);
        // With both versions unreadable, loading throws instead of silently starting over. The
        // game can go on only after the damaged files have been set aside.
        Assert.Equal("failed while loading+parsing save xml", Assert.Throws<BadDataException>(SaveGame.InitSavesFromDisk).Message);
        // If neither version can be read, only the damaged slot is reset.
        SaveGame.slot_1.WriteGameStateToSaveFile();
        SafeFile.QuarantineDamagedFiles();
        Restart();
        Assert.Equal("", GetGameVar("dog-name").stringValue);
        Assert.True(System.IO.File.Exists(GetPath("save-1.clv")));
    }

    [Fact]
    public void SavingAndLoadingWaitForLockedFile()
    {
        Begin();
        foreach (string name in (string[])["Sunday", "Ferry"])
        {
            SetGameVar("dog-name", name);
            // Like a virus scanner that checks a new file.
            RunWhileLocked("save.clv.next", () => Assert.True(Save()));
        }
        // Loading has to wait as well. Falling back to the previous copy at once would bring up
        // "Sunday".
        RunWhileLocked("save.clv", Restart);
        Assert.Equal("Ferry", GetGameVar("dog-name").stringValue);

        void RunWhileLocked(string lockedFile, Action action)
        {
            // Opened without sharing, so other access fails until the file is released. The file
            // is created if it does not exist yet, as with the temporary one before a save.
            var file = new FileStream(GetPath(lockedFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            // Releases the file from another thread after 100 milliseconds, while the action is
            // still trying on this one.
            var unlock = Task.Delay(100).ContinueWith(_ => file.Dispose());
            action();
            // Makes sure that the lock is gone before the next round, and passes on a failure of
            // the task.
            unlock.Wait();
        }
    }

    /// <summary>Writes a save like another window, a cloud or a folder that is synchronised late.</summary>
    void WriteForeignSave(string slot, string dog, string timestamp, string history = "") => System.IO.File.WriteAllText(GetPath(slot), $"""
        <save><act name="none"><variable name="blank" value="false"/><variable name="save-timestamp" value="{timestamp}"/><variable name="save-history" value="{history}"/></act><act name="one"><variable name="dog-name" value="{dog}"/></act></save>
        """);

    /// <summary>
    /// Lists the slots in order, with "-" for one without a name: "Pier Sunday -" means that the
    /// third slot is free.
    /// </summary>
    static string GetDogNames() => string.Join(' ', SaveGame.slots.Select(s => s.GetGameVar("one:dog-name").stringValue is { Length: > 0 } dog ? dog : "-"));

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SavingDoesNotOverwriteForeignSave(bool hasAlreadySaved)
    {
        Begin();
        if (hasAlreadySaved) Save();
        WriteForeignSave("save.clv", "Pier", "20270101200000");
        // The first save finds the foreign file and moves to the next slot. The second must stay
        // there and not move again.
        for (int i = 0; i < 2; i++)
        {
            SetGameVar("dog-name", "Sunday");
            Assert.True(Save());
        }
        Assert.Equal("Pier Sunday -", GetDogNames());
        // After a restart, the game is resumed in the slot that was played last.
        GameSettings.settingsLoaded = false;
        GameSettings.LoadSettings();
        Assert.Equal(1, SaveSlotSelection.LastSlot);
        Restart();
        Assert.Equal("Pier Sunday -", GetDogNames());

        // Without a free slot, the other save is kept beside the file, and so is a conflict copy that was there before.
        GlobalPersistentState.saveSlot = 2;
        Begin();
        SetGameVar("dog-name", "Ferry");
        Save();
        // Occupies the first name for a conflict copy, so that the next one has to become
        // ".other-2".
        System.IO.File.WriteAllText(GetPath("save-2.clv.other"), "an older one");
        WriteForeignSave("save-2.clv", "Quay", "20270101210000");
        Save();
        Restart();
        Assert.Equal("Pier Sunday Ferry", GetDogNames());
        Assert.Equal("an older one", System.IO.File.ReadAllText(GetPath("save-2.clv.other")));
        Assert.Contains("Quay", System.IO.File.ReadAllText(GetPath("save-2.clv.other-2")));
    }

    [Fact]
    public void ClearingSlotKeepsUnseenForeignSave()
    {
        Begin();
        Save();
        WriteForeignSave("save.clv", "Pier", "20270101200000");
        // The first clearing meets a file that this session has never read, so it takes over
        // "Pier" instead of deleting it. The second clears a save that is now known, and the slot
        // is really emptied.
        SaveGame.slot_0.CreateEmptyGameState();
        SaveGame.slot_0.WriteGameStateToSaveFile();
        Assert.Equal("Pier - -", GetDogNames());
        SaveGame.slot_0.CreateEmptyGameState();
        SaveGame.slot_0.WriteGameStateToSaveFile();
        Restart();
        Assert.Equal("- - -", GetDogNames());
    }

    /// <summary>Another process has replaced the save file. Its save and the progress of this session are both kept, in two slots, or one of them as a conflict copy.</summary>
    [Theory]
    [InlineData("sync", "newer", "has saved", "free", "Pier Sunday -")]
    [InlineData("sync", "older", "has saved", "free", "Pier Sunday -")]
    [InlineData("sync", "newer", "has saved", "full", "Pier Quay Mole")]
    [InlineData("sync", "older", "has saved", "full", "Pier Quay Mole")]
    [InlineData("sync", "newer", "only resumed", "free", "Pier - -")]
    [InlineData("sync", "older", "only resumed", "full", "Pier Quay Mole")]
    [InlineData("sync", "incomplete", "has saved", "free", "Sunday - -")]
    [InlineData("exit", "newer", "has saved", "free", "Pier Sunday -")]
    [InlineData("exit", "older", "has saved", "full", "Pier Quay Mole")]
    [InlineData("exit", "newer", "only resumed", "free", "Pier - -")]
    [InlineData("exit", "incomplete", "has saved", "free", "Sunday - -")]
    [InlineData("save", "newer", "has saved", "free", "Pier Sunday -")]
    [InlineData("save", "older", "only resumed", "free", "Pier Sunday -")]
    [InlineData("save", "newer", "only resumed", "full", "Sunday Quay Mole")]
    [InlineData("save", "older", "has saved", "full", "Sunday Quay Mole")]
    [InlineData("save", "incomplete", "has saved", "free", "Sunday - -")]
    [InlineData("save", "incomplete", "only resumed", "full", "Sunday Quay Mole")]
    [InlineData("save", "locked", "has saved", "free", "Sunday - -")]
    [InlineData("save", "locked", "only resumed", "full", "Sunday Quay Mole")]
    public void ForeignSaveAndProgressOfThisSessionAreBothKept(string action, string fileState, string sessionState, string slots, string expectedDogNames)
    {
        // Slots 1 and 2 are taken in the "full" cases, which leaves a conflict copy as the only
        // way to keep a second save.
        if (slots == "full")
            foreach (var (slot, dog) in (ReadOnlySpan<(string, string)>)[("save-1.clv", "Quay"), ("save-2.clv", "Mole")]) WriteForeignSave(slot, dog, "20270101200000");
        Restart();
        SetGameVar("dog-name", "Sunday");
        Save();
        // After this restart the session has read its save but not written one itself.
        if (sessionState == "only resumed") Restart();

        // The timestamps lie far before and far after the present, so the order does not depend on
        // when the test runs.
        WriteForeignSave("save.clv", "Pier", fileState == "older" ? "20010101000000" : "20991231235959");
        string completeFile = System.IO.File.ReadAllText(GetPath("save.clv"));
        // Cuts into the closing tags, like a file that is still being copied. The name is still in
        // the text, but the XML cannot be parsed.
        if (fileState == "incomplete") System.IO.File.WriteAllText(GetPath("save.clv"), completeFile[..^12]);
        // A null resource is allowed in a using statement, so only the "locked" cases hold the
        // file. The action runs twice to show that a settled conflict is not handled again.
        using (fileState == "locked" ? new FileStream(GetPath("save.clv"), FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
            for (int i = 0; i < 2; i++)
                if (action == "save") Assert.True(Save());
                else if (action == "exit") SaveGame.SyncAllOnExit();
                else foreach (var slot in SaveGame.slots) slot.SyncWithFile();
        // When synchronising or leaving, the foreign save keeps slot 0 and this session's progress
        // moves to a free slot. When saving with all slots taken, "Sunday" stays in slot 0 and
        // "Pier" goes to a file beside it.
        Assert.Equal(expectedDogNames, GetDogNames());
        if (action == "sync" && fileState == "incomplete")
        {
            // By now the file is complete.
            System.IO.File.WriteAllText(GetPath("save.clv"), completeFile);
            SaveGame.slot_0.SyncWithFile();
            Assert.Equal("Pier Sunday -", GetDogNames());
        }
        // Previous versions do not count, because the next save replaces them.
        string allFileContents = string.Concat(Directory.GetFiles(folder).Where(f => !f.EndsWith(".previous")).Select(System.IO.File.ReadAllText));
        Assert.Contains("Pier", allFileContents);
        // A session that only resumed and did not save has no progress of its own, so "Sunday" may
        // disappear then.
        if (sessionState == "has saved" || action == "save") Assert.Contains("Sunday", allFileContents);
        Restart();
        // The disk must tell the same story as the memory did before the restart.
        Assert.Equal(action == "sync" && fileState == "incomplete" ? "Pier Sunday -" : expectedDogNames, GetDogNames());
    }

    [Theory]
    [InlineData("file vanished", "Sunday - -")]
    [InlineData("write failed", "Ferry - -")]
    [InlineData("write failed, file replaced", "Pier Ferry -")]
    public void ExitWritesMissingOrFailedSave(string reason, string expectedDogNames)
    {
        Begin();
        SetGameVar("dog-name", "Sunday");
        Save();
        // The pattern includes the previous copy, so the save can only be written again from
        // memory.
        if (reason == "file vanished") foreach (string file in Directory.GetFiles(folder, "save.clv*")) System.IO.File.Delete(file);
        else
        {
            // The session now has no successful save of its own. Leaving the game must still make
            // up for the failed attempt below.
            Restart();
            SetGameVar("dog-name", "Ferry");
            DebugManager.main.saveFail = true;
            Assert.False(Save());
            DebugManager.main.saveFail = false;
            if (reason.EndsWith("replaced")) WriteForeignSave("save.clv", "Pier", "20270101200000");
        }
        // By now writing works again. If the file was replaced in the meantime, "Pier" keeps its
        // slot and "Ferry" takes the next one.
        SaveGame.SyncAllOnExit();
        Restart();
        Assert.Equal(expectedDogNames, GetDogNames());
    }

    /// <summary>Another computer has resumed a save of this one.</summary>
    [Theory]
    [InlineData(true, "Ferry - -")]
    [InlineData(false, "Ferry Pier -")]
    public void SaveResumedElsewhereReplacesOwnSave(bool resumedLatestSave, string expectedDogNames)
    {
        Begin();
        SetGameVar("dog-name", "Sunday");
        Save();
        string savedText = System.IO.File.ReadAllText(GetPath("save.clv")), timestamp = GetGameVar("none:save-timestamp").stringValue;
        if (!resumedLatestSave)
        {
            SetGameVar("dog-name", "Pier");
            // Timestamps are formatted text, so two quick saves could carry the same one. Then the
            // older save could not be told apart from the newer.
            WaitUntilAnotherSecond(timestamp);
            Save();
        }
        string history = GetGameVar("none:save-history").stringValue;
        // Builds the file another computer would write: the resumed save's timestamp joins the
        // history, a later one takes its place, and the dog is renamed. The quotes restrict the
        // second replacement to the attribute that consists of the timestamp alone, so the new
        // history entry remains.
        System.IO.File.WriteAllText(GetPath("save.clv"), savedText.Replace(history, $"{history} {timestamp}").Replace($"\"{timestamp}\"", "\"20991231235959\"").Replace("Sunday", "Ferry"));
        SaveGame.slot_0.SyncWithFile();
        // If the history contains the latest own save, nothing is lost by replacing it. "Pier" was
        // saved later and is not in that history, so it moves to slot 1.
        Assert.Equal(expectedDogNames, GetDogNames());

        static void WaitUntilAnotherSecond(string timestamp)
        {
            while (DateTime.Now.ToString(dateFormat) == timestamp) Thread.Sleep(20);
        }
    }

    /// <summary>Two other processes have replaced the save, and may both have resumed the same one.</summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("202701012000000000001", "202701012000000000002")]
    public void ConflictCopiesGetDifferentNames(params string[] histories)
    {
        // Fills the other slots, so that both foreign saves have to become conflict copies.
        foreach (string slot in (string[])["save-1.clv", "save-2.clv"]) WriteForeignSave(slot, "Quay", "20270101200000");
        Restart();
        Save();
        for (int i = 0; i < 2; i++)
        {
            // Both have the same timestamp. In one case the histories are empty as well, so
            // neither value can be relied on to produce distinct file names.
            WriteForeignSave("save.clv", i == 0 ? "Pier" : "Ferry", "20270101210000", histories[i]);
            Save();
        }
        Assert.Equal((true, true), (Contains("save.clv.other", "Pier"), Contains("save.clv.other-2", "Ferry")));

        bool Contains(string file, string dog) => System.IO.File.ReadAllText(GetPath(file)).Contains(dog);
    }

    [Theory]
    [InlineData("locked briefly")]
    [InlineData("locked for longer")]
    [InlineData("incomplete")]
    public void LockedOrIncompleteSaveIsNotReplacedByPreviousCopy(string fileState)
    {
        Begin();
        foreach (string dog in (string[])["Sunday", "Ferry"])
        {
            SetGameVar("dog-name", dog);
            Save();
        }
        string completeFile = System.IO.File.ReadAllText(GetPath("save.clv"));
        if (fileState == "incomplete")
        {
            // Without the previous copy there is nothing to fall back on, so the incomplete file
            // has to make loading fail.
            System.IO.File.Delete(GetPath("save.clv.previous"));
            System.IO.File.WriteAllText(GetPath("save.clv"), completeFile[..^12]);
        }
        using (fileState == "incomplete" ? null : new FileStream(GetPath("save.clv"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // While the file is locked, loading throws although a readable previous copy exists,
            // because that copy is older.
            Assert.Throws<BadDataException>(SaveGame.InitSavesFromDisk);
            // A game that continues without the file finds it as soon as it can be read.
            if (fileState == "locked for longer")
            {
                // The file is still locked here, so the game continues with the previous copy for
                // the time being.
                SafeFile.QuarantineDamagedFiles();
                Restart();
                Assert.Equal("Sunday", GetGameVar("dog-name").stringValue);
            }
        }
        if (fileState == "incomplete") System.IO.File.WriteAllText(GetPath("save.clv"), completeFile);
        // Synchronising picks up the newer file without a restart. In the other cases the file is
        // readable again before quarantine is requested, and must then be left in place.
        if (fileState == "locked for longer") SaveGame.slot_0.SyncWithFile();
        else
        {
            SafeFile.QuarantineDamagedFiles();
            Restart();
        }
        Assert.Equal("Ferry", GetGameVar("dog-name").stringValue);
        Assert.False(System.IO.File.Exists(GetPath("save.clv.damaged")));
    }

    [Fact]
    public void ClearingSlotRemovesItsDataFromAllFiles()
    {
        Begin();
        // Two saves put the name into the main file and the previous copy, and clearing has to
        // reach both.
        for (int i = 0; i < 2; i++)
        {
            SetGameVar("dog-name", "Sunday");
            Save();
        }
        SaveGame.slot_0.CreateEmptyGameState();
        SaveGame.slot_0.WriteGameStateToSaveFile();
        Assert.DoesNotContain(Directory.GetFiles(folder), f => System.IO.File.ReadAllText(f).Contains("Sunday"));
    }

    [Fact]
    public void DamagedSaveThatCannotBeRenamedStaysUntouched()
    {
        System.IO.File.WriteAllText(GetPath("save.clv"), "<save>");
        // A folder with the target name makes it impossible to rename the damaged file.
        Directory.CreateDirectory(GetPath("save.clv.damaged"));
        Assert.Throws<BadDataException>(SaveGame.InitSavesFromDisk);
        SafeFile.QuarantineDamagedFiles();
        Restart();
        // The game starts with an empty slot, although the damaged file is still in place.
        Assert.True(GetGameVar("none:blank").ToBoolean());
        // The damaged file is not replaced either, until it can be set aside.
        Assert.False(Save());
        Assert.Equal("<save>", System.IO.File.ReadAllText(GetPath("save.clv")));
        Directory.Delete(GetPath("save.clv.damaged"));
        // With the name free again, the save first sets the damaged file aside and then writes its
        // own.
        Assert.True(Save());
        Assert.Equal("<save>", System.IO.File.ReadAllText(GetPath("save.clv.damaged")));
    }

    [Fact]
    public void MissingHomeFolderIsCreated()
    {
        // The folder is derived from HOME only on other systems.
        if (OperatingSystem.IsWindows()) return;
        // Environment variables apply to the whole process, so the value is put back for the tests
        // that follow.
        string originalHome = Environment.GetEnvironmentVariable("HOME");
        Environment.SetEnvironmentVariable("CLVDATA", null);
        Environment.SetEnvironmentVariable("HOME", GetPath("home"));
        Assert.Equal(Path.Combine(GetPath("home"), "Documents", "CorvaneLaneVexel"), SaveGame.GetSaveFolder());
        Environment.SetEnvironmentVariable("HOME", originalHome);
        Assert.True(Directory.Exists(GetPath("home")));
    }

    [Fact]
    public void FolderInPlaceOfSaveIsRenamed()
    {
        // The folder is not empty, so its content has to survive the renaming.
        Directory.CreateDirectory(Path.Combine(GetPath("save.clv"), "in the way"));
        Restart();
        Assert.True(Save());
        Restart();
        // Shows that a real file was written and read in place of the folder.
        Assert.False(GetGameVar("none:blank").ToBoolean());
        Assert.True(Directory.Exists(Path.Combine(GetPath("save.clv.damaged"), "in the way")));
    }

    [Fact]
    public void SingleSceneGameKeepsSavesInMemory()
    {
        DuvavurozeVavu.singleSceneBuild = true;
        // Makes the next Begin decide afresh where the saves come from.
        SaveGame.savesLoadedFromDisk = false;
        Begin();
        SetGameVar("dog-name", "Sunday");
        Assert.True(Save());
        // In the next scene, the save is still in memory.
        Begin();
        Assert.Equal("Sunday", GetGameVar("dog-name").stringValue);
        Assert.True(Save());
        // Save reported success twice, yet nothing may reach the disk in this mode.
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Theory]
    [InlineData("save")]
    [InlineData("script")]
    public void DisabledSavingBlocksEventsAndScriptsUntilNextScene(string request)
    {
        // A local function, because the case has to enter a scene twice, each time with a new
        // BlockingManager.
        void Enter() => Begin(addComponents: () => Stage.Nodes[^1].Add(new BlockingManager()));
        void RequestSave(string dog)
        {
            SetGameVar("dog-name", dog);
            if (request == "script") BlockingManager.main.QueueScript("Main Save");
            else EventManager.TriggerEvent(request);
            // Gives a queued script time to run before the result is read.
            Stage.Step();
            Stage.Step();
        }
        // Reads the stored copy. The live variable already has the new name, whether or not the
        // request was carried out.
        string GetSavedName() => GlobalPersistentState.saveGame.savedGameVariables["one:dog-name"].stringValue;

        Enter();
        Stage.Step();
        RequestSave("Sunday");
        EventManager.TriggerEvent("disable-save");
        RequestSave("Ferry");
        Assert.Equal("Sunday", GetSavedName());
        // Travelling and the code of locations can still save.
        Assert.True(Save());
        Assert.Equal("Ferry", GetSavedName());
        // The block belongs to the scene, so the same request works again after entering anew.
        Enter();
        Stage.Step();
        RequestSave("Pier");
        Assert.Equal("Pier", GetSavedName());
    }

    [Fact]
    public void SaveOfOlderVersionIsMigrated()
    {
        // This older layout has no "none" act, and it contains a variable that the game no longer
        // knows, which must not prevent loading.
        System.IO.File.WriteAllText(GetPath("save.clv"), """
            <save><act name="two">
              <variable name="act-two-started" value="true"/><variable name="scene-number" value="4"/>
              <variable name="current-scene-name" value="Forest"/><variable name="long-forgotten" value="7"/>
            </act></save>
            """);
        SaveGame.InitSavesFromDisk();
        Begin(Act.None);
        // Runs on the loaded slot before the story begins again, so that Begin already finds the
        // new variables.
        SaveGame.slot_0.DoSaveDataMigrations();
        Begin();
        // The act number comes from the act's name, and the scene's number and name move to the
        // "none" act. The last two values do not occur in the old file and are added by the
        // migration.
        Assert.Equal("false 2 4 Forest two true", string.Join(' ', new[] { "none:blank", "none:save-act-number", "none:save-scene-number",
            "none:save-scene-name", "none:compass-section", "two:museum-got-forest-directions" }.Select(v => GetGameVar(v).stringValue)));
    }

    [Theory]
    [InlineData(29, "just now")]
    [InlineData(45, "a minute ago")]
    [InlineData(140, "2 minutes ago")]
    [InlineData(5370, "over an hour ago")]
    public void TimeSinceLastSaveIsDescribed(int seconds, string words)
    {
        // Moves the last save into the past instead of waiting. 140 seconds are rounded down to 2
        // minutes, and 5370 are 89.5 minutes, still described as over an hour.
        GlobalPersistentState.lastSaveTime = DateTime.Now.AddSeconds(-seconds);
        Assert.Equal(words, FriendlyTimeSinceSave());
    }
}
