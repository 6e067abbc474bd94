namespace Clv;

/// <summary>Raverav's pose and light while she is on the telephone.</summary>
public class DavivurMinePortalRaverav : VexelBehavior
{
    /// <summary>Above the layer of the usual idle clip.</summary>
    const int Layer = 11;

    public Node cellphone;
    public Light screen;
    public NavAgent agent;
    public CharacterPlatformMovement platformMovement;
    public ClipState idleCellphoneState;
    /// <summary>1 while she holds the telephone, 0 when she has put it away.</summary>
    public float cellphoneTime, cellphoneTarget;

    protected override void Start()
    {
        agent = Get<NavAgent>();
        platformMovement = Get<CharacterPlatformMovement>();
        platformMovement.mobility = 0;
        cellphoneTime = cellphoneTarget = 1;
        idleCellphoneState = myAnimation.GetRequiredClip("DavivurMineRaveravIdleCellphone");
        idleCellphoneState.Layer = Layer;
        idleCellphoneState.Speed = platformMovement.idleAnimationSpeed;
        idleCellphoneState.Enabled = true;
    }

    public void CellphoneOn() => cellphoneTarget = 1;
    public void CellphoneOff() => cellphoneTarget = 0;

    protected override void LateUpdate()
    {
        cellphoneTime = Motion.MoveTowards(cellphoneTime, cellphoneTarget, 2 * Clock.Delta);
        idleCellphoneState.Weight = Lerp.EaseInOut(0, 1, cellphoneTime);
        screen.enabled = cellphoneTime > 0.25f;
        cellphone.LocalScale = new Vector3(screen.enabled ? 1 : 0);
    }
}
