namespace Clv;

// How fast the player reads, and what that tells of the time that is left.
public partial class DialogManager
{
    const float skimming = 1200, usual = 250;

    public double readingStartTime;
    public double readingSampleStartTime;
    public string readingSampleText = "";
    public int readingWpmSampleCount = 5;
    public readonly Queue<int> readingWpmSamples = new();

    /// <summary>Words a minute. One hasty and one dreamy line are forgiven.</summary>
    public float ReadingSpeed
    {
        get
        {
            if (readingWpmSamples.Count == 0) return usual;
            if (readingWpmSamples.Count < 3) return (float)readingWpmSamples.Average();
            return (float)readingWpmSamples.Order().Skip(1).SkipLast(1).Average();
        }
    }

    /// <summary>A new text comes up: what was there before has been read, unless both came up "together".</summary>
    public void SampleReadingTime(string newText, bool together = false)
    {
        if (together)
        {
            readingSampleText += "\n" + newText;
            return;
        }
        int words = TextUtils.CountWords(readingSampleText);
        float seconds = Clock.Since(readingSampleStartTime);
        if (words > 0 && seconds > 0)
        {
            readingWpmSamples.Enqueue(Round(1 / (seconds / words / 60)));
            while (readingWpmSamples.Count > readingWpmSampleCount) readingWpmSamples.Dequeue();
            GameStateManager.SetGameVar("wpm", Round(ReadingSpeed), true);
        }
        readingSampleText = newText;
        readingSampleStartTime = Clock.Time;

        static int Round(float rate) => (int)MathF.Round(rate, MidpointRounding.ToEven);
    }

    public bool IsPlayerSkimming() => ReadingSpeed > skimming;

    /// <summary>Seconds to the end if the player always takes the first answer; -1 when nothing runs or the talk goes in circles.</summary>
    public float GuessRemainingTime()
    {
        if (!dialogRunning || activeConversations.Count == 0 || activeConversations[0].currentScene == null) return -1;
        if (!CollectTexts(activeConversations[0], out var texts)) return -1;
        if (texts.Count == 0) return 0;
        float secondsAWord = 60 / ReadingSpeed;
        float first = TextUtils.CountWords(texts[0]) * secondsAWord;
        int rest = texts.Skip(1).Sum(TextUtils.CountWords);
        return rest * secondsAWord + MathF.Max(0, first - Clock.Since(readingSampleStartTime));
    }

    /// <summary>What is still to be read, the line that stands there first. False when a scene comes again.</summary>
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
            int before = texts.Count, line = 0;
            foreach (var said in scene.lines)
            {
                if (!GameStateManager.CheckCondition(said.condition, true)) continue;
                line++;
                if (scene.name != conversation.currentScene.name || line >= conversation.currentLineCounter) texts.Add(said.body);
            }
            var options = scene.options.FindAll(option => option.IsValid);
            foreach (var option in options)
            {
                // Answers are read together with the line that they answer.
                if (texts.Count > before) texts[^1] += " " + option.text;
                else texts.Add(option.text);
            }
            name = scene.nextScene ?? options.FirstOrDefault()?.gotoSceneName ?? END_SCENE_NAME;
        }
        return true;
    }

    /// <summary>From 0 to 1.</summary>
    public float GuessCompletion()
    {
        float elapsed = Clock.Since(readingStartTime);
        return Math.Clamp(elapsed / (GuessRemainingTime() + elapsed), 0, 1);
    }
}
