using Clv;
using Tests.State;

namespace Tests;

/// <summary>Base class of tests with scripts and conversations. Collects the log's channel Generic, in which scripts write.</summary>
public abstract class ConversationStage : StoryStage
{
    protected readonly List<string> logged = [];

    protected ConversationStage()
    {
        DebugManager.debugActivated = true;
        GameSettings.main.logging = true;
        GameSettings.main.loggingMask = (int)DebugMask.Generic;
        Log.Written += RecordLine;
    }

    void RecordLine(LogKind kind, string line)
    {
        // Without the channel and the time.
        if (line.StartsWith("[CLV/")) logged.Add(line.Split(' ', 3)[2]);
        // Errors that the DebugManager logs, such as those of scripts, don't fail the test: it finds them in this list.
        if (kind == LogKind.Error && line.StartsWith("[CLV/")) errors.Remove(line);
    }

    /// <summary>Returns the lines logged since the last call, joined by "; ".</summary>
    protected string TakeLog()
    {
        string all = string.Join("; ", logged);
        logged.Clear();
        return all;
    }

    protected void BeginConversation(string script = null, Action addComponents = null, params TextAsset[] conversations)
    {
        Begin(addComponents: () =>
        {
            var managers = Stage.Nodes[^1];
            managers.Add<LocManager>();
            managers.Add(new BlockingManager { scripts = script == null ? [] : [new TextAsset("Opening", script)] });
            managers.Add(new DialogManager { conversations = conversations });
            managers.Add<AudioEventManager>();
            addComponents?.Invoke();
        });
        logged.Clear();
    }

    public override void Dispose()
    {
        Log.Written -= RecordLine;
        DebugManager.debugActivated = false;
        GameSettings.main.logging = false;
        GameSettings.main.loggingMask = -1;
        GameSettings.main.language = "";
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
