namespace Engine;

/// <summary>An object that can be destroyed while others still refer to it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class DestroyableExtensions
{
    /// <summary>False for null and for destroyed objects, which a comparison with null does not notice.</summary>
    public static bool Exists(this object target) => target is IDestroyable destroyable ? !destroyable.IsDestroyed : target != null;

    /// <summary>Returns the object itself, or null if it has been destroyed. For use with ?. and ??.</summary>
    public static T OrNull<T>(this T target) where T : class => target.Exists() ? target : null;
}
