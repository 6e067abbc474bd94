namespace Clv;

// Movement of the camera views.
public partial class DistilleryCameraRig
{
    /// <summary>In degrees: pitch and yaw of the views, and how far they turn to either side.</summary>
    const float Steepness = -20, Heading = 45, Swing = 15;
    /// <summary>Fraction of the player character's movement that the view of the hill follows.</summary>
    const float Drift = 0.3f;
    /// <summary>The camera looks at the shuttle while Vidizazov and his destination are closer to it than this, in metres.</summary>
    const float BesideCart = 4;
    const float EyeHeight = 2;

    /// <summary>Moves the shuttle view to its target at once.</summary>
    public void Snap()
    {
        shuttleControl ??= rig.controls["Shuttle"];
        AdjustFov(false);
        shuttleOrigin.Position = cart.node.Position;
        shuttleFocus.Position = shuttleDriver.node.Position;
        shuttleFovTarget = shuttleControl.fieldOfView = minFovAdjusted;
    }

    /// <summary>Widens the field of view with the height of Vidizazov's camera target, because more is visible from above.</summary>
    void AdjustFov(bool lowAnyway) =>
        minFovAdjusted = minFov + (minMinMinMinFov - minFov) * (lowAnyway ? 0 : Math.Clamp(vidizazovActor.node.Position.Y / 10, 0, 1));

    protected override void LateUpdate()
    {
        AdjustFov(cart.shuttleOnlyArea);
        shuttleOrigin.Position = Maths.DampedSpring(shuttleOrigin.Position, cart.node.Position, ref shuttleOriginVelocity, 0.2f);
        shuttleHint.Position = cart.node.Position;
        vidizazovActor.immediate = !cart.idling;

        shuttleFocus.Position = Maths.AccelerateTowards(shuttleFocus.Position, FindFocus(), ref shuttleFocusVelocity, 4, 8);
        shuttleControl.fieldOfView = vidizazovControl.fieldOfView =
            Maths.AccelerateTowards(shuttleControl.fieldOfView, shuttleFovTarget, ref shuttleFovVelocity, 0.5f, 0.5f);
        FindTurn();
        pivot = Maths.AccelerateTowards(pivot, pivotTarget, ref pivotVelocity, 0.1f, 0.05f);
        foreach (var offset in (ReadOnlySpan<Node>)[shuttleOffset, vidizazovOffset, pewOffset, raveravOffset, truckOffset])
            offset.LocalEuler = new(Steepness, Heading - Swing * pivot, 0);
        height = Maths.AccelerateTowards(height, heightTarget, ref heightVelocity, 1, 2);
        shuttleLookAt.LocalPosition = shuttleLookAt.LocalPosition with { Y = height + EyeHeight };
        pewLookAt.Position = pewLookAtTarget.Position;
        var rest = raveravOffsetOrigin.Position;
        raveravOffset.Position = rest + Drift * (raveravActor.node.Position - rest);
    }

    /// <summary>Returns the target of the shuttle view. Also chooses its field of view and the direction in which the views turn.</summary>
    Vector3 FindFocus()
    {
        Vector3 place = cart.node.Position, focus = place;
        pivotTarget = 0;
        if (shuttleMounted)
        {
            vidizazovActor.hintOverride = cart.node;
            shuttleFovTarget = cart.idling ? minFovAdjusted : maxFov;
        }
        else
        {
            if (vidizazovActor.hintOverride == cart.node) vidizazovActor.hintOverride = null;
            var driver = shuttleDriver.node.Position;
            if (Vector3.Distance(driver, place) >= BesideCart || Vector3.Distance(Marker.main.target, place) >= BesideCart) focus = driver;
            shuttleFovTarget = minFovAdjusted;
            if (shuttleControl.weight > 0) pivotTarget = Math.Clamp(Vector3.Dot(shuttleFocus.Position - place, Ahead(135)) / 10, -1, 1);
        }
        if (conversing && vidizazovActor.hintOverride == asideDialogHint) return asideDialogHint.Position;
        return shuttleFocusTransform.OrNull()?.Position ?? focus;
    }

    void FindTurn()
    {
        if (hint.Exists() && hint.usePivot) pivotTarget = hint.pivotOffset;
        if (!hint.Exists()) heightTarget = 0;
        else if (hint.useHeight) heightTarget = hint.heightOffset;
        if (DistilleryTruckTour.main is { tourActive: true } truck)
            pivotTarget = 2 * Vector3.Dot(Ahead(-45), (ravida.node.Position - truck.node.Position).Normalized());
        if (conversing && vidizazovActor.hintOverride == vidizazovDialogHint) heightTarget = MathF.Max(heightTarget, 2);
    }

    /// <summary>Returns the rig's forward direction, rotated around the vertical axis.</summary>
    Vector3 Ahead(float degrees) => node.DirectionToWorld(Rotations.FromAxisAngle(Axis.Up, degrees).Rotate(Axis.Forward));
}
