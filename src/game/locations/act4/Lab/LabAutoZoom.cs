/*
 * Counts time up from 0 to 1 over duration seconds and derives the field of view from it, which
 * then stays at endFov until Reset.
 */
namespace Clv;

/// <summary>Zooms a camera in automatically, more and more slowly.</summary>
[Order(40)]
public class LabAutoZoom : VexelBehavior
{
    public float duration = 10, startFov = 60, endFov = 30;
    public float time;

    public void Reset() => time = 0;

    protected override void LateUpdate()
    {
        time += Clock.Delta / duration;
        float remaining = 1 - time;
        // At half time the zoom is 1 - 0.25 = 0.75 done: 37.5 degrees on the way from 60 to 30.
        myCamera.fieldOfView = startFov + Math.Clamp(time < 1 ? 1 - remaining * remaining : 1, 0, 1) * (endFov - startFov);
    }
}
