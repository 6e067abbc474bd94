/*
 * Slides four corners into place and lights them up when a section is selected, and makes them
 * flicker when it is activated. The public methods just set state; Update moves focus towards
 * target with a spring and derives offset and brightness from it. Without a live gamepad the
 * spring runs to 0, which darkens the corners.
 */
namespace Clv;

/// <summary>Four corners around the selected section, for players with a gamepad.</summary>
public class CompassHint : VexelBehavior
{
    public static float shift = 0.5f;
    public float focus, target, velocity, pulse, action, time;
    readonly List<Node> corners = [];
    readonly List<Renderer> renderers = [];

    protected override void Create()
    {
        foreach (string corner in (string[])["Left/TL", "Right/TR", "Left/BL", "Right/BR"])
        {
            corners.Add(Find(corner + "/Corner"));
            renderers.Add(corners[^1].Get<Renderer>());
        }
    }

    public void Focus()
    {
        focus = 0;
        target = 1;
    }

    public void Clear() => target = 0;

    public void Action()
    {
        if (!Gamepad.Live(Revidod.main)) return;
        velocity = 0;
        focus = 0.5f;
        action = 1;
    }

    protected override void Update()
    {
        float dt = Clock.Delta;
        focus = Maths.DampedSpring(focus, Gamepad.Live(Revidod.main) ? target : 0, ref velocity, 0.05f, float.PositiveInfinity, dt);
        action = Motion.MoveTowards(action, 0, 2 * dt);
        if (action > 0)
        {
            time += dt;
            // A sawtooth that falls from 1 to -1 eight times per second: where the fraction is
            // 0.75, pulse is -0.5.
            pulse = 2 * (1 - (time * 8 - MathF.Floor(time * 8))) - 1;
        }
        // While action falls from 1 to 0, within half a second, the brightness passes from pulse
        // back to focus.
        float cornerOffset = (1 - focus) * shift, brightness = focus + (pulse - focus) * Math.Clamp(action, 0, 1);
        foreach (var corner in corners) corner.LocalPosition = new Vector3(cornerOffset, -cornerOffset, 0);
        foreach (var renderer in renderers) renderer.material.Set("_Albedo", brightness);
    }
}
