namespace Engine;

/// <summary>Something that can be destroyed while others still hold it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class DestroyableExtensions
{
    /// <summary>False for null and for what has been destroyed: the one way to ask.</summary>
    public static bool Exists(this object thing) => thing is IDestroyable mortal ? !mortal.IsDestroyed : thing != null;

    /// <summary>The thing itself, or null when it has been destroyed; for use with ?. and ??.</summary>
    public static T OrNull<T>(this T thing) where T : class => thing.Exists() ? thing : null;
}
