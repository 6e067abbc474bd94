namespace Clv;

/// <summary>Frames a camera's picture: a stack of named pans, zooms and turns decides which part of it fills the screen.</summary>
public class Viewbox : VexelBehavior
{
    public static Viewbox main;

    public Action onPreUpdate = () => { }, onPostUpdate = () => { };
    public Vector3 offset;
    public float scale = 1, angle;
    public float left, right = 1, bottom, top = 1;
    public Camera targetCamera;
    public float aspect => targetCamera?.aspect ?? 1;

    public ViewboxTransform AddTransform(string name, int order) => new() { name = name, order = order, viewbox = this };
    public ViewboxTransform GetTransform(string name) => null;
    public Vector2 ViewportToWorldPoint(Vector2 p) => p;
    public Vector2 WorldToViewportPoint(Vector2 p) => p;
    public void UpdateProjectionMatrix() { }
}
