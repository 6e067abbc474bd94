namespace Clv;

/// <summary>Who has the gamepad: the last one that asked for it, or else what can be selected in the scene.</summary>
public static class Gamepad
{
    public static bool locked;
    public static object context;
    public static List<object> stack = [];
    public static GamepadActions actions = new();
    public static bool enabled { get; private set; }

    public static void Init() { }
    public static void Enable() { }
    public static void Disable() { }
    public static void Add(object obj) { }
    public static void Remove(object obj) { }
    /// <summary>Whether this one has the gamepad now.</summary>
    public static bool Live(object obj) => enabled && !locked && context == obj;
    public static void Dispatch() { }
    public static void Vibrate(float left, bool evenWhenPaused) => Vibrate(left, left, evenWhenPaused);
    public static void Vibrate(float left, float right, bool evenWhenPaused) { }
    public static IEnumerator<Wait> AnimateVibrations(float[] leftTargets, float[] rightTargets, float[] times, bool evenWhenPaused) { yield break; }
    public static void LightColor(float value) => LightColor(value, value, value);
    public static void LightColor(float r, float g, float b) { }
}
