/*
 * Detects a pinch that is held still and then keeps the zoom after the fingers lift. During a
 * touch gesture, CheckLock watches a smoothed finger distance from frame to frame and calls Lock
 * or Unlock. After the release, UpdateLocked glides the image to centerLocked. StartGesture calls
 * ResetAverageDiameter, so that readings of an earlier gesture do not count.
 */
namespace Clv;

// Keeps the image magnified after the player has held a pinch still.
public partial class Zoom
{
    public static float lockTimeoutThreshold = 0.5f, diameterChangeStep = 0.05f;
    public static int diameterBufferSize = 16;

    readonly float[] diameterBuffer = new float[diameterBufferSize];
    int diameterIndex;
    float diameterAverage, lockTimeout;

    /// <summary>Moves the image to its final position, and ends the zoom when the player taps the scene.</summary>
    void UpdateLocked()
    {
        var panPosition = trs.center;
        panPosition.X = Maths.DampedSpring(panPosition.X, centerLocked.X, ref centerVelocity.X, GlideSmoothTime);
        panPosition.Y = Maths.DampedSpring(panPosition.Y, centerLocked.Y, ref centerVelocity.Y, GlideSmoothTime);
        trs.center = panPosition;
        if (!exitLockedModeOnTap || !InputGlobal.tapDeflect.wasTap || Pointer.raycaster is not CameraRaycaster) return;
        // Unlock comes first, because Release prepares the return to the full image only if locked
        // is false.
        Unlock();
        Release();
    }

    void CheckLock()
    {
        if (trs.scale >= 1)
        {
            if (locked) Unlock();
            return;
        }
        // A steady distance adds time. A changing one resets it through Unlock, but a locked image
        // stays locked until it is zoomed out past scaleLocked.
        if (!UpdateAverageDiameter()) lockTimeout += Clock.Delta;
        else if (!locked || trs.scale > scaleLocked) Unlock();
        if (lockTimeout > lockTimeoutThreshold) Lock();
    }

    /// <summary>Updates the average distance between the fingers, and returns whether it has changed, in steps of <see cref="diameterChangeStep"/>.</summary>
    bool UpdateAverageDiameter()
    {
        diameterBuffer[diameterIndex] = Maths.Quantize(diameter, diameterChangeStep);
        diameterIndex = (diameterIndex + 1) % diameterBuffer.Length;
        float previousAverage = diameterAverage, sum = 0;
        foreach (float d in diameterBuffer) sum += d;
        // With 16 readings, one that is off by 0.05 moves the mean by only about 0.003, so slight
        // trembling rarely counts as a change.
        diameterAverage = Maths.Quantize(sum / diameterBuffer.Length, diameterChangeStep);
        return diameterAverage != previousAverage;
    }

    void ResetAverageDiameter()
    {
        diameterAverage = Maths.Quantize(diameter, diameterChangeStep);
        Array.Fill(diameterBuffer, diameter);
    }

    void Lock()
    {
        // CheckLock calls this again in later frames, as lockTimeout stays above the threshold
        // while locked.
        if (locked) return;
        centerLocked = trs.center;
        scaleLocked = trs.scale;
        if (!allowSceneInteraction) SetSceneInteractable(false);
        if (AudioManager.main.Exists()) AudioManager.PlayVibrateSound();
        ZoomIndicator.Pulse();
        locked = true;
    }

    void Unlock()
    {
        lockTimeout = 0;
        locked = false;
        SetSceneInteractable(true);
    }

    static void SetSceneInteractable(bool value)
    {
        if (GameStateManager.main.Exists()) GameStateManager.main.sceneInteractable = value;
    }
}
