namespace Clv;

/// <summary>A room with cabinets. At night skeletons appear in it.</summary>
public class ZaveriPdp : ZaveriView
{
    public Node skeletons;
    bool started;

    protected override void Start()
    {
        eye.node.Position = new Vector3(0, 0, 11);
        eye.node.Euler = new Vector3(0, Back, 0);
        Fog(0, 25);
        skeletons.Active = false;
        if (started) return;
        started = true;
        EventManager.AddEventListener("pdp-skeletons-appear", OnSkeletonsAppear);
        EventManager.AddEventListener("pdp-skeletons-disappear", OnSkeletonsDisappear);
        DebugManager.AddKey(Key.S, OnSkeletonsAppear);
    }

    public void OnSkeletonsAppear() => skeletons.Active = true;
    public void OnSkeletonsDisappear() => skeletons.Active = false;
}
