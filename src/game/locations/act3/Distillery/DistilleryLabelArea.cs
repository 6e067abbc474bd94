namespace Clv;

/// <summary>A named area of the distillery. The first time that the shuttle leaves the area after the scene has started, the distillery gets a little darker if <see cref="increaseDarkness"/> is set.</summary>
public class DistilleryLabelArea : VexelBehavior
{
    const float DarknessStep = 0.1f;

    public string label = "", labelTid = "";
    public bool increaseDarkness, haveShuttle, contributedToDarkness;

    protected override void PhysicsStep() => haveShuttle = false;

    void OnTriggerStay(Collider other) => haveShuttle |= other.node.name == "DistilleryShuttle";

    void OnTriggerExit(Collider other)
    {
        if (other.node.name != "DistilleryShuttle" || !increaseDarkness || contributedToDarkness) return;
        contributedToDarkness = true;
        DistilleryStaging.main.IncrementDarkness(DarknessStep);
    }

    protected override void Update()
    {
        var labelDisplay = DistilleryLabel.main;
        if (haveShuttle && labelDisplay.tid != labelTid) labelDisplay.ShowLabel(label, labelTid);
        else if (!haveShuttle && labelDisplay.tid == labelTid) labelDisplay.HideLabel();
    }
}
