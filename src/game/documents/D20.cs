using Clv;

namespace Ziruvodo;

/// <summary>A twenty-sided die. The side that it shows is saved.</summary>
public class D20 : VexelBehavior, IZiruvodoInteractable
{
    const int SideCount = 20;
    const string SideVariable = "one:d20-side";
    /// <summary>Smoothing time of the die's rotations, in seconds.</summary>
    const float SettleSmoothTime = 1;
    /// <summary>Minimum distance of a drag, and minimum movement of a flick in one frame. In half screen heights.</summary>
    const float DragThreshold = 0.01f;
    /// <summary>Change of the lift per second.</summary>
    const float LiftSpeed = 8;
    /// <summary>Change per second of the volume of the strain sound, after the die was released.</summary>
    const float StressFadeSpeed = 2;
    /// <summary>Change per second of the volume of the spin sound, after the die was released.</summary>
    const float SpinFadeSpeed = 4;

    /// <summary>One node for each side, whose rotation is that of the side.</summary>
    public readonly Node[] sides = new Node[SideCount];
    public Node tiltTransform, spinTransform, dragTransform, d20Transform;
    readonly Noise1 noiseX = new(64), noiseY = new(64);
    public Quaternion startRotation, targetRotation, dragEndRotation = Quaternion.Identity;
    public Vector3 rotationSpin;
    /// <summary>Remaining fractions of a roll, drag, spin and tilt, from 1 to 0, and the speeds at which they change.</summary>
    float rotationFade, rotationFadeVel, dragFade, dragFadeVel, spinFade, spinFadeVel, tiltFade, tiltFadeVel;
    public int currentSide;
    /// <summary>Direction of the last drag or flick, and the spin after it. In degrees.</summary>
    float dragTilt, dragSpin;
    /// <summary>Rises to 1 while the player holds the die.</summary>
    float lift;
    bool isManipulating;

    static ZiruvodoSounds sounds => ZiruvodoSounds.main;
    static TapDeflect tapDeflect => InputGlobal.tapDeflect;

    public void Init()
    {
        tiltTransform = Find("Tilt");
        spinTransform = tiltTransform.Find("Spin");
        dragTransform = spinTransform.Find("Drag");
        d20Transform = dragTransform.Find("D20");
        for (int i = 0; i < SideCount; i++) sides[i] = d20Transform.Find($"Side_{i + 1:000}");
        startRotation = targetRotation = d20Transform.LocalRotation;
        LoadState();
    }

    public void Enter() { }
    public void Exit() { }
    public void Next() => RollDie();
    public void Previous() => RollDie();

    // ---- rolling

    /// <summary>Shows the saved side. If the saved number is invalid, the side is random.</summary>
    public void LoadState()
    {
        bool isValid = int.TryParse(GameStateManager.GetGameVar(SideVariable).stringValue, out int side) && side is >= 1 and <= SideCount;
        SpinToSide(isValid ? side - 1 : -1, true);
    }

    public void SaveState() => GameStateManager.SetGameVar(SideVariable, currentSide + 1);

    public void RollDie()
    {
        SpinToSide(-1, false);
        sounds.OrNull()?.PlaySpinSound(currentSide);
    }

    /// <summary>Rolls to a side. A negative number selects a random one.</summary>
    public void SpinToSide(int side, bool immediate)
    {
        currentSide = side < 0 ? SharedRandom.Range(0, SideCount) : side;
        startRotation = d20Transform.LocalRotation;
        targetRotation = Rotations.FromEuler(180, 0, 180) * Quaternion.Inverse(sides[currentSide].LocalRotation);
        (rotationFade, rotationFadeVel) = (1, -1);
        rotationSpin = (SharedRandom.Value < 0.5f ? Axis.Right : Axis.Forward) * (SharedRandom.Value < 0.5f ? -720 : 720);
        if (immediate)
        {
            rotationFade = rotationFadeVel = 0;
            d20Transform.LocalRotation = startRotation = targetRotation;
        }
        SaveState();
    }

    // ---- input

    public void PointerPress()
    {
        isManipulating = true;
        if (tapDeflect.wasStartedThisFrame) KeepOrientation(() => spinTransform.LocalRotation = Quaternion.Identity);
    }

    public void PointerUpdate()
    {
        if (!tapDeflect.isHolding) return;
        Tilt(tapDeflect.deflectDeltaAbsolute);
        float degrees = GameSettings.main.epoch == Epoch.Modern ? 180 / ModernSettings.physicalScale : 360;
        var rotation = tapDeflect.deflectDeltaRelative * degrees;
        dragTransform.RotateInWorld(Axis.Up, -rotation.X);
        dragTransform.RotateInWorld(Axis.Right, rotation.Y);
    }

    public void PointerRelease()
    {
        isManipulating = false;
        if (tapDeflect.wasTap)
        {
            RollDie();
            return;
        }
        float distance = tapDeflect.deflectDeltaAbsolute.Length(), speed = tapDeflect.deflectVelocity.Length();
        bool isFlick = speed * Clock.Delta > DragThreshold;
        if (distance <= DragThreshold && !isFlick) return;
        rotationFade = rotationFadeVel = 0;
        startRotation = targetRotation = d20Transform.LocalRotation;
        spinFade = tiltFade = dragFade = 1;
        if (isFlick)
        {
            Tilt(tapDeflect.deflectVelocity);
            dragSpin = MathF.Ceiling(MathF.Max(speed, 2)) * -360;
            spinFadeVel = -MathF.Min(speed * 0.5f, 1);
        }
        else
        {
            dragSpin = MathF.Round(MathF.Max(2 * distance, 2)) * 360;
            spinFadeVel = -1;
        }
        dragEndRotation = dragTransform.LocalRotation;
        RollDie();
        // The die already spins with the player's drag or flick, so the roll must not add a spin of its own.
        rotationSpin = Vector3.Zero;
    }

    /// <summary>Tilts the spin axis, so that the die spins in the given direction.</summary>
    void Tilt(Vector2 direction)
    {
        dragTilt = -MathF.Atan2(direction.X, direction.Y) * Rotations.ToDegrees;
        KeepOrientation(() => tiltTransform.LocalEuler = new Vector3(0, 0, dragTilt));
    }

    /// <summary>Runs an action that rotates a parent of the die, while the die keeps its orientation.</summary>
    void KeepOrientation(Action rotateParent)
    {
        var orientation = dragTransform.Rotation;
        rotateParent();
        dragTransform.Rotation = orientation;
    }

    // ---- update

    public void UpdateWhileVisible()
    {
        if (!isManipulating) UpdateFades();
        lift = Motion.MoveTowards(lift, isManipulating ? 1 : 0, LiftSpeed * Clock.Delta);
        float stress = MathF.Min(tapDeflect.deflectDeltaAbsolute.Length() * 0.5f, 1);
        double time = Clock.Time * 0.75f;
        float sway = (1.25f * stress + 0.25f) * 0.02f * lift;
        tiltTransform.LocalPosition = new Vector3(noiseX.Cubic(time) * sway, noiseY.Cubic(time) * sway, 0);
        tiltTransform.LocalScale = new Vector3(1 + 0.05f * lift);
        if (sounds.Exists()) UpdateSounds(stress);
    }

    void UpdateFades()
    {
        dragFade = Fade(dragFade, ref dragFadeVel);
        spinFade = Fade(spinFade, ref spinFadeVel);
        tiltFade = Fade(tiltFade, ref tiltFadeVel);
        rotationFade = Fade(rotationFade, ref rotationFadeVel);
        dragTransform.LocalRotation = Quaternion.Slerp(Quaternion.Identity, dragEndRotation, EaseOut(dragFade));
        tiltTransform.LocalEuler = new Vector3(0, 0, EaseOut(tiltFade) * dragTilt);
        spinTransform.LocalRotation = Rotations.FromAxisAngle(Axis.Right, Math.Clamp(spinFade, 0, 1) * dragSpin);
        d20Transform.LocalRotation = Quaternion.Slerp(targetRotation, startRotation, Math.Clamp(rotationFade, 0, 1)) * Rotations.FromEuler(rotationSpin * rotationFade);

        static float Fade(float value, ref float velocity) => Maths.DampedSpring(value, 0, ref velocity, SettleSmoothTime);
        static float EaseOut(float fade) => Math.Clamp(1 - MathF.Pow(1 - fade, 3), 0, 1);
    }

    void UpdateSounds(float stress)
    {
        if (!isManipulating)
        {
            sounds.stressFeedbackVolume = Motion.MoveTowards(sounds.stressFeedbackVolume, 0, StressFadeSpeed * Clock.Delta);
            sounds.spinFeedbackVolume = Motion.MoveTowards(sounds.spinFeedbackVolume, 0, SpinFadeSpeed * Clock.Delta);
            return;
        }
        float speed = MathF.Min(tapDeflect.deflectVelocity.Length() * 0.5f, 1);
        sounds.stressFeedbackVolume = MathF.Max(stress, 0.25f) * lift;
        sounds.stressFeedbackPitch = 0.8f + 0.4f * stress;
        sounds.spinFeedbackVolume = speed * lift;
        sounds.spinFeedbackPitch = 0.6f + 0.2f * speed;
    }
}
