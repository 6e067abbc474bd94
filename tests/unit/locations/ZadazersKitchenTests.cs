/*
 * Checks the order of events in the kitchen: a conversation, a memory in which the sun moves, an
 * overview with a second conversation, and the change to the next scene. The tests end
 * conversations through the DialogManager and compare sun time, lights, cameras and glow before
 * and after.
 */
using Clv;

namespace Tests.Locations;

public class ZadazersKitchenTests : PlayerStage
{
    static ZadazersKitchenStaging Staging => Stage.FindAll<ZadazersKitchenStaging>()[0];

    void EnterAndWaitForConversation()
    {
        EnterScene("ZadazersKitchen");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 30));
    }

    [Fact]
    public void MemoryPausesDuringConversation()
    {
        EnterAndWaitForConversation();
        var cameraNode = Staging.mainCamera.node;
        var position = cameraNode.Position;
        Stage.Play(20);
        // Nothing may have moved or begun to glow in 20 seconds, so both values are compared
        // exactly.
        Assert.Equal((position, 0f), (cameraNode.Position, Staging.skeletonGlow.Get<Renderer>().material.GetFloat("_Albedo")));
        Assert.InRange(Staging.sunTime, 0, 0.01f);
        Assert.False(InputManager.main.locked);

        DialogManager.main.DebugEndConversation();
        Stage.Play(12);
        Assert.InRange(Staging.sunTime, 0.6f, 0.9f);
        Assert.True(InputManager.main.locked && !Staging.mainLight.enabled && Staging.ghostLight.enabled);
    }

    [Fact]
    public void ConversationStartsDespiteEarlySwitchEvent()
    {
        EnterScene("ZadazersKitchen");
        Stage.Play(10);
        // Raised before the conversation runs; it must neither prevent it nor set the sun moving.
        EventManager.TriggerEvent("switch-to-doctor");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 20));
        Assert.InRange(Staging.sunTime, 0, 0.01f);
    }

    [Fact]
    public void OnlyLegStillGlowsAtEndOfOverview()
    {
        EnterAndWaitForConversation();
        DialogManager.main.DebugEndConversation();
        // The end of the first conversation is awaited separately. Otherwise it could be taken for
        // the second one, which starts during the overview.
        Assert.True(WaitFor(() => !DialogManager.main.dialogRunning, 3) && WaitFor(() => DialogManager.main.dialogRunning, 40));
        Assert.True(Staging.overviewCamera.enabled && !Staging.mainCamera.enabled);
        var bones = Stage.FindAll<ZadazersKitchenBoneGlow>()[0];
        Assert.All(bones.bones, bone => Assert.Equal(0, bone.material.GetFloat("_Albedo"), 0.01f));
        Assert.True(bones.leg.material.GetFloat("_Albedo") > 1);

        DialogManager.main.DebugEndConversation();
        Assert.True(WaitFor(() => Stage.SceneName == "MuseumParking", 40));
        Assert.True(GameStateManager.CheckCondition("three:act-three-started"));
    }
}
