namespace Clv;

public static class BoundsUtility
{
    /// <summary>Returns the area that a box covers, in viewport coordinates. Corners behind the camera count at their projected position.</summary>
    public static Rect WorldBoundsToViewportRect(Bounds bounds, Camera camera)
    {
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        for (int corner = 0; corner < 8; corner++)
        {
            var side = new Vector3((corner & 1) * 2 - 1, (corner >> 1 & 1) * 2 - 1, (corner >> 2 & 1) * 2 - 1);
            var projected = Vector.ToVector2(camera.WorldToViewport(bounds.Centre + bounds.Extents * side));
            min = Vector2.Min(min, projected);
            max = Vector2.Max(max, projected);
        }
        return Rect.Between(min, max);
    }
}

/// <summary>Projections that show a part of a view, enlarged or shifted, and copies of a camera's view.</summary>
public static class CameraExt
{
    /// <summary>Creates a projection that shows the part of the view between four edges, each given as a fraction of the whole view.</summary>
    public static Matrix4x4 CreatePerspectiveTransform(float fov, float aspect, float near, float far, float left, float right, float bottom, float top)
    {
        float height = near * MathF.Tan(fov / 2 * Rotations.ToRadians), width = height * aspect;
        return Camera.CreateFrustum((2 * left - 1) * width, (2 * right - 1) * width, (2 * bottom - 1) * height, (2 * top - 1) * height, near, far);
    }

    /// <summary>Creates a projection that shows the view, enlarged around an origin and shifted. Both are fractions of the whole view, from its centre.</summary>
    public static Matrix4x4 CreatePerspectiveTransform(float fov, float aspect, float near, float far, float scale, Vector2 origin, Vector2 offset)
    {
        float height = 2 * near * MathF.Tan(fov / 2 * Rotations.ToRadians);
        var fullSize = new Vector2(height * aspect, height);
        var halfSize = fullSize / (2 * scale);
        var centre = (1 - 1 / scale) * origin * fullSize - offset * fullSize;
        return Camera.CreateFrustum(centre.X - halfSize.X, centre.X + halfSize.X, centre.Y - halfSize.Y, centre.Y + halfSize.Y, near, far);
    }

    /// <summary>Shows the same as another camera, except for the Classic screen. A custom projection is not copied.</summary>
    public static void CopyViewFrom(this Camera camera, Camera other)
    {
        camera.node.SetPositionAndRotation(other.node.Position, other.node.Rotation);
        (camera.fieldOfView, camera.near, camera.far) = (other.fieldOfView, other.near, other.far);
        (camera.orthographic, camera.size, camera.viewport) = (other.orthographic, other.size, other.viewport);
        (camera.clearMode, camera.background, camera.mask) = (other.clearMode, other.background, other.mask & ~(1 << ScreenManager.layer));
    }
}

/// <summary>Converts points to the coordinates of a canvas, whose origin is its centre.</summary>
public static class CanvasUtility
{
    public static Vector3 ViewportToCanvasPoint(Canvas canvas, Vector3 viewportPoint)
    {
        var size = canvas.Get<Rectangle>()?.Size ?? Canvas.Size;
        return new Vector3((viewportPoint.X - 0.5f) * size.X, (viewportPoint.Y - 0.5f) * size.Y, 0);
    }

    public static Vector3 WorldToCanvasPoint(Canvas canvas, Vector3 worldPoint, Camera camera = null) =>
        ViewportToCanvasPoint(canvas, (camera ?? Camera.Main).WorldToViewport(worldPoint));

    public static Vector3 ScreenToCanvasPoint(Canvas canvas, Vector3 screenPoint) =>
        ViewportToCanvasPoint(canvas, new Vector3(screenPoint.X / Devices.Display.Width, screenPoint.Y / Devices.Display.Height, 0));
}

public static class RectExt
{
    public static Rect ToScreen(this Rect r) => new(r.X * View.width, r.Y * View.height, r.Width * View.width, r.Height * View.height);

    public static Rect ToViewport(this Rect r)
    {
        float x = 1f / View.width, y = 1f / View.height;
        return new Rect(r.X * x, r.Y * y, r.Width * x, r.Height * y);
    }

    /// <summary>Whether <paramref name="b"/> contains <paramref name="a"/> without touching its edges.</summary>
    public static bool Contains(this Rect b, Rect a) => a.X > b.X && a.Y > b.Y && a.Right < b.Right && a.Top < b.Top;

    /// <summary>Returns the pivot, which is 0 to 1 on each axis, scaled and rotated like its node.</summary>
    public static Vector3 GetPivot(Rectangle rect) => TransformPivot(rect, rect.pivot);

    /// <summary>Changes the pivot, and adds the change of <see cref="GetPivot"/> to the node's position.</summary>
    public static void SetPivot(Rectangle rect, Vector2 pos)
    {
        var shift = TransformPivot(rect, pos) - TransformPivot(rect, rect.pivot);
        rect.pivot = pos;
        rect.node.LocalPosition += shift;
    }

    static Vector3 TransformPivot(Rectangle rect, Vector2 pivot)
    {
        var scaled = pivot * Vector.ToVector2(rect.node.LocalScale);
        return new Vector3(Vector.Rotate(scaled, rect.node.LocalEuler.Z), 0);
    }
}
