/*
 * Turns drags and taps into a frequency from 0 to 1, and shows the radio's smoothed frequency with
 * the marker.
 */
namespace Clv.RadioModern;

/// <summary>The frequency scale. The needle moves to where the player presses.</summary>
public class RadioScale : Behaviour
{
    public Node markerTransform;
    public bool isEngaged;

    protected override void Create() => markerTransform = Find("Marker");

    protected override void Update() =>
        markerTransform.LocalPosition = markerTransform.LocalPosition with { X = 2 * Math.Clamp(Radio.main.frequencySmoothed, 0, 1) - 1 };

    void OnPointerPress() => isEngaged = true;
    void OnPointerRelease() => isEngaged = false;
    void OnTap() => MoveNeedleToPointer();

    void OnPointerDrag()
    {
        // Ignores drags that didn't begin with a press here.
        if (isEngaged) MoveNeedleToPointer();
    }

    void MoveNeedleToPointer()
    {
        var position = node.PointToLocal(new Vector3(OverlayUtility.ToNormalizedPoint(Pointer.position), 0));
        // Inverse of the marker's mapping: local x of -1, 0 and 1 gives 0, 0.5 and 1.
        Radio.main.frequency = Math.Clamp(0.5f * position.X + 0.5f, 0, 1);
    }
}
