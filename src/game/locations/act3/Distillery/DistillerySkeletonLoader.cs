/*
 * Runs an endless round trip through callbacks: each arrival sets haveBox for the next leg and,
 * after a pause, starts a move whose callback is the other arrival method. Start sets off the
 * first leg, to the pallets. LateUpdate derives the carrying pose and the visible box from
 * haveBox.
 */
namespace Clv;

/// <summary>Carries boxes from the pallets to the truck, and returns with empty hands.</summary>
public class DistillerySkeletonLoader : VexelBehavior
{
    public Node startPosition, endPosition, box;
    public CharacterManager manager;
    public SkeletonGlitch glitch;
    public ClipState walk, walkWithBox;
    public bool haveBox;
    public Renderer boxRenderer;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        glitch = Get<SkeletonGlitch>();
        boxRenderer = box.Get<Renderer>();
        walk = manager.platform.walkState;
        walkWithBox = myAnimation.GetOrAddClip("SkeletonWalkWithBox");
        // The clip lies above normal movement and has speed 0, because LateUpdate copies its time
        // from the walk.
        walkWithBox.Layer = 50;
        (walkWithBox.Speed, walkWithBox.Weight, walkWithBox.Enabled) = (0, 0, true);
        manager.SetMobility(0);
        manager.MoveTo(startPosition, OnReachedPallets);
    }

    void OnReachedPallets()
    {
        haveBox = true;
        MoveAfterPause(endPosition, OnReachedTruck);
    }

    void OnReachedTruck()
    {
        haveBox = false;
        MoveAfterPause(startPosition, OnReachedPallets);
    }

    /// <summary>
    /// Waits one second, then drops the previous move before starting the new one.
    /// </summary>
    void MoveAfterPause(Node destination, Action onArrived) => StartCoroutine(TimeUtils.Delay(() =>
    {
        manager.ClearMove();
        manager.MoveTo(destination, onArrived);
    }, 1));

    protected override void LateUpdate()
    {
        // Following the walk's weight and time keeps the steps aligned, and lets the carrying pose
        // fade when the worker stands still.
        walkWithBox.Weight = haveBox ? walk.Weight : 0;
        walkWithBox.NormalizedTime = walk.NormalizedTime;
        boxRenderer.enabled = haveBox;
        // The glow is the inverse of magnetism: 0.9 leaves 0.1.
        boxRenderer.material.Set("_Emit", 1 - glitch.magnetism);
    }
}
