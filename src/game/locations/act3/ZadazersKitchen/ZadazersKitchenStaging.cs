/*
 * Leads the scene through three states in Update: Waiting, Memory and Overview. UpdateMemory and
 * UpdateOverview each advance a time from 0 to 1 and derive the camera and the lights from it.
 * Halfway through, the memory triggers start-zadazer-dialog and halts until switch-to-doctor
 * arrives; at the end of the overview, start-overview-dialog follows. ZadazersKitchenDialog plays
 * both conversations.
 */
namespace Clv;

/// <summary>A morning that turns dark: the camera moves slowly away from the table, then shows the house from outside.</summary>
public partial class ZadazersKitchenStaging : VexelBehavior
{
    /// <summary>Fraction of the memory per second: it takes 33 seconds without its conversation.</summary>
    const float MemorySpeed = 0.03f;
    /// <summary>Fraction of the overview per second: it takes 20 seconds.</summary>
    const float OverviewSpeed = 0.05f;
    /// <summary>The <see cref="memoryTime"/> at which the conversation starts.</summary>
    const float ConversationTime = 0.5f;
    /// <summary>In metres.</summary>
    const float CameraHeight = 1.5f;

    public ZadazersKitchenStagingState state = ZadazersKitchenStagingState.Waiting;
    public float startingTimeToWait = 6, startingWaitTimer;
    /// <summary>All from 0 to 1. At a <see cref="sunTime"/> of 1 it is dark.</summary>
    public float memoryTime, overviewTime, sunTime;
    public Camera mainCamera, overviewCamera;
    /// <summary>Whether the conversation is pausing the memory, and whether it has started at all.</summary>
    public bool memoryDialogInterrupt, memoryDialogInterruptTriggered;
    /// <summary>
    /// Set when the conversation above the house starts. SkipToNextPart leaves it set, so a
    /// repeated overview has no second one.
    /// </summary>
    public bool overviewDialogInterrupt;

    protected override void Start()
    {
        // Has to come before the first UpdateRoomLights, which changes the intensities that are
        // stored here.
        StoreLights();
        overviewCamera.enabled = false;
        EventManager.AddEventListener("switch-to-doctor", () => memoryDialogInterrupt = false);
        DebugManager.AddKey(Key.P, SkipToNextPart);
        StartCoroutine(PlayIntroSounds());
    }

    /// <summary>
    /// Runs beside the waiting time in Update: wind first, daytime sounds after one second, and
    /// after two more the wind fades.
    /// </summary>
    static IEnumerator<Wait> PlayIntroSounds()
    {
        var sounds = AudioEventManager.main;
        sounds.FadeIn("wind-compressed", 0.5f);
        yield return Wait.Seconds(1);
        sounds.FadeIn("daytime-ambience", 1 / 3f);
        yield return Wait.Seconds(2);
        sounds.FadeOut("wind-compressed", 1 / 6f);
        Subtitler.main.LocAndShowCaptionAfterDelay(4, "[wind in trees continues softly]", "Captions.json|56");
        Subtitler.main.LocAndShowCaptionAfterDelay(10, "[morning bird songs]", "Captions.json|57");
    }

    protected override void Update()
    {
        if (GameStateManager.paused) return;
        switch (state)
        {
            case ZadazersKitchenStagingState.Waiting:
                startingWaitTimer = Motion.MoveTowards(startingWaitTimer, startingTimeToWait, Clock.Delta);
                // MoveTowards ends exactly on its target, so comparing floats for equality works;
                // the same goes for memoryTime and overviewTime.
                if (startingWaitTimer == startingTimeToWait) state = ZadazersKitchenStagingState.Memory;
                break;
            case ZadazersKitchenStagingState.Memory:
                if (!memoryDialogInterrupt) UpdateMemory();
                break;
            case ZadazersKitchenStagingState.Overview:
                UpdateOverview();
                break;
        }
    }

    void UpdateMemory()
    {
        SwitchCamera(mainCamera, overviewCamera);
        if (memoryTime >= ConversationTime && !memoryDialogInterruptTriggered)
        {
            // The first flag halts the memory from the next frame on, the second keeps the
            // conversation from starting again when the memory resumes. The rest of this method
            // still runs once.
            memoryDialogInterrupt = memoryDialogInterruptTriggered = true;
            EventManager.TriggerEvent("start-zadazer-dialog");
            ZadazersKitchenZadazer.main.LookAtRavida();
        }
        // Reaches ConversationTime after 0.5 / 0.03, about 17 seconds.
        memoryTime = Motion.MoveTowards(memoryTime, 1, MemorySpeed * Clock.Delta);
        if (memoryTime == 1) state = ZadazersKitchenStagingState.Overview;
        else if (memoryTime < ConversationTime)
        {
            sunTime = 0;
            // Both halves meet at a distance of 10, so the camera does not jump when the memory
            // goes on after the conversation.
            MoveCamera(Lerp.EaseInOut(6, 10, memoryTime, 0, ConversationTime));
            mainCamera.node.LocalEuler = new Vector3(Lerp.EaseInOut(2.5f, 0, memoryTime, 0, ConversationTime), 180, 0);
        }
        else
        {
            // Start and duration are both 0.5: a memoryTime of 0.75 gives (0.75 - 0.5) / 0.5 =
            // 0.5.
            sunTime = Lerp.Linear(0, 1, memoryTime, ConversationTime, ConversationTime);
            MoveCamera(Lerp.EaseOut(10, 13, memoryTime, ConversationTime, ConversationTime));
        }
        UpdateRoomLights();

        void MoveCamera(float distance) => mainCamera.node.LocalPosition = new Vector3(0, CameraHeight, distance);
    }

    void UpdateOverview()
    {
        SwitchCamera(overviewCamera, mainCamera);
        overviewTime = Motion.MoveTowards(overviewTime, 1, OverviewSpeed * Clock.Delta);
        if (overviewTime == 1 && !overviewDialogInterrupt)
        {
            overviewDialogInterrupt = true;
            EventManager.TriggerEvent("start-overview-dialog");
        }
        overviewCamera.fieldOfView = Ease(1.5f, 3);
        overviewCamera.node.LocalEuler = new Vector3(Ease(0.75f, 0), 180, 0);
        UpdateOverviewLights();

        // The mean of both curves starts gently, like each of them, but stops less abruptly than
        // EaseIn alone.
        float Ease(float from, float to) => (Lerp.EaseIn(from, to, overviewTime) + Lerp.EaseInOut(from, to, overviewTime)) / 2;
    }

    static void SwitchCamera(Camera active, Camera other)
    {
        // Off before on, so that the change does not leave both enabled for a moment.
        other.enabled = false;
        active.enabled = true;
    }

    /// <summary>For developers: continues the memory without its conversation, or switches between memory and overview.</summary>
    void SkipToNextPart()
    {
        // Only lets the memory run on; the conversation itself is not ended here.
        if (memoryDialogInterrupt) memoryDialogInterrupt = false;
        else if (state == ZadazersKitchenStagingState.Overview)
        {
            // Time and flags go back together, so that the conversation starts again halfway.
            memoryTime = 0;
            memoryDialogInterrupt = memoryDialogInterruptTriggered = false;
            state = ZadazersKitchenStagingState.Memory;
        }
        else if (state == ZadazersKitchenStagingState.Memory)
        {
            overviewTime = 0;
            state = ZadazersKitchenStagingState.Overview;
        }
    }
}
