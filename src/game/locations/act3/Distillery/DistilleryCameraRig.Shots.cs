namespace Clv;

// Movement of the camera views.
public partial class DistilleryCameraRig
{
    /// <summary>Direction of the views relative to the rig, in degrees.</summary>
    const float Pitch = -20, Yaw = 45;
    /// <summary>How far the views turn at a <see cref="pivot"/> of 1 or -1, in degrees.</summary>
    const float MaxPivotAngle = 15;
    /// <summary>Fraction of the player character's movement that the surface view follows.</summary>
    const float SurfaceFollowFraction = 0.3f;
    /// <summary>If Vidizazov or his destination is at least this far from the shuttle, in metres, the shuttle view follows him.</summary>
    const float ShuttleFocusDistance = 4;
    const float EyeHeight = 2;

    /// <summary>Moves the shuttle view to the shuttle without a transition, and directs it at Vidizazov.</summary>
    public void Snap()
    {
        shuttleControl ??= rig.controls["Shuttle"];
        AdjustFov(false);
        shuttleOrigin.Position = Shuttle.node.Position;
        shuttleFocus.Position = shuttleDriver.node.Position;
        shuttleFovTarget = shuttleControl.fieldOfView = minFovAdjusted;
    }

    /// <summary>Widens the field of view with the height of Vidizazov's camera target.</summary>
    void AdjustFov(bool ignoreHeight) =>
        minFovAdjusted = minFov + (minMinMinMinFov - minFov) * (ignoreHeight ? 0 : Math.Clamp(vidizazovActor.node.Position.Y / 10, 0, 1));

    protected override void LateUpdate()
    {
        AdjustFov(Shuttle.shuttleOnlyArea);
        shuttleOrigin.Position = Maths.DampedSpring(shuttleOrigin.Position, Shuttle.node.Position, ref shuttleOriginVelocity, 0.2f);
        shuttleHint.Position = Shuttle.node.Position;
        vidizazovActor.immediate = !Shuttle.idling;

        shuttleFocus.Position = Maths.AccelerateTowards(shuttleFocus.Position, UpdateFocus(), ref shuttleFocusVelocity, 4, 8);
        shuttleControl.fieldOfView = vidizazovControl.fieldOfView =
            Maths.AccelerateTowards(shuttleControl.fieldOfView, shuttleFovTarget, ref shuttleFovVelocity, 0.5f, 0.5f);
        UpdatePivotAndHeight();
        pivot = Maths.AccelerateTowards(pivot, pivotTarget, ref pivotVelocity, 0.1f, 0.05f);
        foreach (var offset in (ReadOnlySpan<Node>)[shuttleOffset, vidizazovOffset, pewOffset, raveravOffset, truckOffset])
            offset.LocalEuler = new(Pitch, Yaw - MaxPivotAngle * pivot, 0);
        height = Maths.AccelerateTowards(height, heightTarget, ref heightVelocity, 1, 2);
        shuttleLookAt.LocalPosition = shuttleLookAt.LocalPosition with { Y = height + EyeHeight };
        pewLookAt.Position = pewLookAtTarget.Position;
        var origin = raveravOffsetOrigin.Position;
        raveravOffset.Position = origin + SurfaceFollowFraction * (raveravActor.node.Position - origin);
    }

    /// <summary>Returns the target of the shuttle view. Also chooses its field of view, the direction in which the views turn, and whether Vidizazov's view follows the shuttle.</summary>
    Vector3 UpdateFocus()
    {
        Vector3 shuttlePosition = Shuttle.node.Position, focus = shuttlePosition;
        pivotTarget = 0;
        if (shuttleMounted)
        {
            vidizazovActor.hintOverride = Shuttle.node;
            shuttleFovTarget = Shuttle.idling ? minFovAdjusted : maxFov;
        }
        else
        {
            if (vidizazovActor.hintOverride == Shuttle.node) vidizazovActor.hintOverride = null;
            var driverPosition = shuttleDriver.node.Position;
            if (Vector3.Distance(driverPosition, shuttlePosition) >= ShuttleFocusDistance || Vector3.Distance(Marker.main.target, shuttlePosition) >= ShuttleFocusDistance) focus = driverPosition;
            shuttleFovTarget = minFovAdjusted;
            if (shuttleControl.weight > 0) pivotTarget = Math.Clamp(Vector3.Dot(shuttleFocus.Position - shuttlePosition, GetRotatedForward(135)) / 10, -1, 1);
        }
        if (conversing && vidizazovActor.hintOverride == asideDialogHint) return asideDialogHint.Position;
        return shuttleFocusTransform.OrNull()?.Position ?? focus;
    }

    void UpdatePivotAndHeight()
    {
        if (hint.Exists() && hint.usePivot) pivotTarget = hint.pivotOffset;
        if (!hint.Exists()) heightTarget = 0;
        else if (hint.useHeight) heightTarget = hint.heightOffset;
        if (DistilleryTruckTour.main is { tourActive: true } truck)
            pivotTarget = 2 * Vector3.Dot(GetRotatedForward(-45), (ravida.node.Position - truck.node.Position).Normalized());
        if (conversing && vidizazovActor.hintOverride == vidizazovDialogHint) heightTarget = MathF.Max(heightTarget, 2);
    }

    /// <summary>Returns the rig's forward direction, rotated around the vertical axis.</summary>
    Vector3 GetRotatedForward(float degrees) => node.DirectionToWorld(Rotations.FromAxisAngle(Axis.Up, degrees).Rotate(Axis.Forward));
}
