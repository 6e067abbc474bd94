namespace Clv;

// Measures how fast the player reads, and estimates the remaining time of a conversation.
public partial class DialogManager
{
    /// <summary>Players who are faster than this skip through the lines. In words per minute.</summary>
    const float SkimmingSpeed = 1200;
    /// <summary>The reading speed without any sample, in words per minute.</summary>
    const float DefaultReadingSpeed = 250;

    public double readingStartTime;
    public double readingSampleStartTime;
    public string readingSampleText = "";
    public int readingWpmSampleCount = 5;
    public readonly Queue<int> readingWpmSamples = new();

    /// <summary>In words per minute. With three samples or more, the slowest and the fastest one are ignored.</summary>
    public float ReadingSpeed
    {
        get
        {
            if (readingWpmSamples.Count == 0) return DefaultReadingSpeed;
            if (readingWpmSamples.Count < 3) return (float)readingWpmSamples.Average();
            return (float)readingWpmSamples.Order().Skip(1).SkipLast(1).Average();
        }
    }

    /// <summary>Called when a new text appears: the text before it has been read. With <paramref name="shownTogether"/>, both are still being read.</summary>
    public void SampleReadingTime(string newText, bool shownTogether = false)
    {
        if (shownTogether)
        {
            readingSampleText += "\n" + newText;
            return;
        }
        int wordCount = TextUtils.CountWords(readingSampleText);
        float seconds = Clock.Since(readingSampleStartTime);
        if (wordCount > 0 && seconds > 0)
        {
            readingWpmSamples.Enqueue(Round(1 / (seconds / wordCount / 60)));
            while (readingWpmSamples.Count > readingWpmSampleCount) readingWpmSamples.Dequeue();
            GameStateManager.SetGameVar("wpm", Round(ReadingSpeed), true);
        }
        readingSampleText = newText;
        readingSampleStartTime = Clock.Time;

        static int Round(float rate) => (int)MathF.Round(rate, MidpointRounding.ToEven);
    }

    public bool IsPlayerSkimming() => ReadingSpeed > SkimmingSpeed;

    /// <summary>Estimates the seconds until the end from the texts that are still to be read. -1 if no dialog scene is running, or if one would be repeated.</summary>
    public float GuessRemainingTime()
    {
        if (!dialogRunning || activeConversations.Count == 0 || activeConversations[0].currentScene == null) return -1;
        if (!CollectTexts(activeConversations[0], out var texts)) return -1;
        if (texts.Count == 0) return 0;
        float secondsPerWord = 60 / ReadingSpeed;
        float firstTextDuration = TextUtils.CountWords(texts[0]) * secondsPerWord;
        int remainingWords = texts.Skip(1).Sum(TextUtils.CountWords);
        return remainingWords * secondsPerWord + MathF.Max(0, firstTextDuration - Clock.Since(readingSampleStartTime));
    }

    /// <summary>Collects the texts that are still to be read, beginning with the current line. False if a dialog scene is repeated.</summary>
    bool CollectTexts(BaseConversation conversation, out List<string> texts)
    {
        texts = [];
        var visited = new HashSet<string>();
        string name = conversation.currentScene.name;
        while (name != END_SCENE_NAME)
        {
            if (!visited.Add(name)) return false;
            var scene = conversation.scenes[name];
            if (scene.GetGotoScene(true) is { } redirection)
            {
                name = redirection;
                continue;
            }
            int countBefore = texts.Count, lineCount = 0;
            foreach (var dialogLine in scene.lines)
            {
                if (!GameStateManager.CheckCondition(dialogLine.condition, true)) continue;
                lineCount++;
                if (scene.name != conversation.currentScene.name || lineCount >= conversation.currentLineCounter) texts.Add(dialogLine.body);
            }
            var options = scene.options.FindAll(option => option.IsValid);
            foreach (var option in options)
            {
                // Options are read together with the line before them.
                if (texts.Count > countBefore) texts[^1] += " " + option.text;
                else texts.Add(option.text);
            }
            name = scene.nextScene ?? options.FirstOrDefault()?.gotoSceneName ?? END_SCENE_NAME;
        }
        return true;
    }

    /// <summary>Estimates how much of the conversation is over, from 0 to 1.</summary>
    public float GuessCompletion()
    {
        float elapsed = Clock.Since(readingStartTime);
        return Math.Clamp(elapsed / (GuessRemainingTime() + elapsed), 0, 1);
    }
}
