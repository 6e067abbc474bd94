namespace Clv;

/// <summary>Looks a component up once. Also remembers if there is none.</summary>
public struct CachedComponent<T> where T : class
{
    public bool fetched;
    public T component;

    public T Get(Node go)
    {
        if (fetched) return component;
        fetched = true;
        return component = go.Get<T>();
    }
}
